import Crosshair from "lucide-react-native/icons/crosshair";
import { StyleSheet, Text, View } from "react-native";

import pemko from "@/assets/config/calibration-pemko.webp";
import zefra from "@/assets/config/calibration-zefra.webp";
import { colors } from "@/core/design/colors";
import { designStyles, bordered } from "@/core/design/designStyles";
import { PressGuard } from "@/core/overlays/PressGuard";
import { MainButton } from "@/core/views/controls/MainButton";
import { Lines } from "@/core/views/Lines";
import { CalibrationModal } from "@/core/views/waiting/CalibrationModal";
import { useHasLongWords, useTranslation } from "@/texts";

import { RobotWithCard } from "../parts/RobotWithCard";
import { CalibrationInfo } from "./CalibrationInfo";
import { useCalibration } from "./useCalibration";

/** Starts a calibration: the robot sets the zero positions of its joints again. */
export function RobotCalibration() {
  const styles = useStyles();
  const { t } = useTranslation();
  const hasLongWords = useHasLongWords();
  const { isStarting, start, isCalibrating, uncover } = useCalibration();
  return (
    <View style={styles.panel}>
      {/* The start button is behind the cover's "Cancel": a double tap there must not start another calibration. */}
      <PressGuard isInFront={!isCalibrating}>
        <RobotWithCard
          robot={{ zefra, pemko }}
          cardStyle={[styles.card, !hasLongWords && styles.lowCard]}
          below={<CalibrationInfo />}
        >
          <Text style={styles.title}>{t("common.components.robotCalibration.preparationTitle")}</Text>
          {(["preparationStepStore", "preparationStepSafe"] as const).map((step, i) => (
            <Lines
              key={step}
              style={styles.step}
            >{`${i + 1}. ${t(`common.components.robotCalibration.${step}`)}`}</Lines>
          ))}
        </RobotWithCard>
        <MainButton
          style={[styles.start, isStarting && styles.sending]}
          icon={Crosshair}
          label={t("common.components.robotCalibration.start")}
          isBusy={isStarting}
          movesRobot
          onPress={start}
        />
      </PressGuard>
      {isCalibrating && (
        // The user has just pressed the start button. A second tap there must not press the cover's "Cancel".
        <PressGuard>
          <View style={styles.cover}>
            <CalibrationModal visible text={t("common.components.robotCalibration.calibrating")} onCancel={uncover} />
          </View>
        </PressGuard>
      )}
    </View>
  );
}

const useStyles = designStyles({
  panel: { height: 680, paddingBottom: 24 },
  card: { height: 248, gap: 12, paddingHorizontal: 24 },
  lowCard: { height: 208 },
  title: { fontSize: 22, lineHeight: 32, fontWeight: "600", color: colors.warm },
  step: { fontSize: 18, lineHeight: 24, color: colors.body },
  start: { minWidth: 280, alignSelf: "center" },
  sending: { opacity: 0.6 },
  cover: { ...bordered, ...StyleSheet.absoluteFill, borderRadius: 12, overflow: "hidden" },
});
