import Crosshair from "lucide-react-native/icons/crosshair";
import { StyleSheet, View } from "react-native";

import pemkoLight from "@/assets/config/calibration-pemko-light.webp";
import pemko from "@/assets/config/calibration-pemko.webp";
import zefraLight from "@/assets/config/calibration-zefra-light.webp";
import zefra from "@/assets/config/calibration-zefra.webp";
import { colors } from "@/core/design/colors";
import { at, designStyles } from "@/core/design/designStyles";
import { Appearing } from "@/core/overlays/Appearing";
import { useProductLine } from "@/core/robotTypes";
import { MainButton } from "@/core/views/controls/MainButton";
import { LitImage } from "@/core/views/LitImage";
import { Pointer } from "@/core/views/Pointer";
import { CalibrationModal } from "@/core/views/waiting/CalibrationModal";
import { useTranslation } from "@/texts";

import { Preparation } from "./Preparation";
import { useCalibration } from "./useCalibration";

const pictures = {
  zefra: { picture: zefra, light: zefraLight },
  pemko: { picture: pemko, light: pemkoLight },
};

/** Has the robot take the zero positions of its joints anew. */
export function RobotCalibration() {
  const styles = useStyles();
  const { t } = useTranslation();
  const { phase, start, uncover } = useCalibration();
  const isSending = phase === "sending";
  const isCovered = phase === "calibrating";
  return (
    <View style={styles.panel}>
      <LitImage style={styles.robot} of={pictures[useProductLine()]} resizeMode="contain" />
      <Pointer style={styles.pointer} />
      {/* The start lies under the cover's Cancel: a second tap on that must not begin anew. */}
      <Appearing isInFront={!isCovered}>
        <Preparation style={styles.preparation} />
        <View style={styles.foot}>
          <MainButton
            style={[styles.start, isSending && styles.sending]}
            icon={Crosshair}
            label={t("common.components.robotCalibration.start")}
            isBusy={isSending}
            setsMoving
            onPress={start}
          />
        </View>
      </Appearing>
      {isCovered && (
        // Its Cancel comes up over the button that was just pressed.
        <Appearing>
          <View style={styles.cover}>
            <CalibrationModal visible text={t("common.components.robotCalibration.calibrating")} onCancel={uncover} />
          </View>
        </Appearing>
      )}
    </View>
  );
}

const useStyles = designStyles({
  panel: { height: 680 },
  robot: at(478, 88, 396, 418),
  pointer: { position: "absolute", left: 376, top: 238, width: 138 },
  preparation: { position: "absolute", left: 26, top: 88, height: 418 },
  foot: { position: "absolute", left: 0, right: 0, bottom: 24, alignItems: "center" },
  start: { minWidth: 280 },
  sending: { opacity: 0.6 },
  cover: {
    ...StyleSheet.absoluteFill,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: colors.edge,
    overflow: "hidden",
  },
});
