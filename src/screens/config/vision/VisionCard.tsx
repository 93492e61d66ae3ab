import { useState } from "react";
import { Text, View } from "react-native";

import pemkoFaceLight from "@/assets/config/face-pemko-light.webp";
import pemkoFace from "@/assets/config/face-pemko.webp";
import zefraFaceLight from "@/assets/config/face-zefra-light.webp";
import zefraFace from "@/assets/config/face-zefra.webp";
import pemkoImitationLight from "@/assets/config/imitation-pemko-light.webp";
import pemkoImitation from "@/assets/config/imitation-pemko.webp";
import zefraImitationLight from "@/assets/config/imitation-zefra-light.webp";
import zefraImitation from "@/assets/config/imitation-zefra.webp";
import pemkoGestureLight from "@/assets/config/gesture-pemko-light.webp";
import pemkoGesture from "@/assets/config/gesture-pemko.webp";
import zefraGestureLight from "@/assets/config/gesture-zefra-light.webp";
import zefraGesture from "@/assets/config/gesture-zefra.webp";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { useProductLine } from "@/core/robotTypes";
import { ConfigSwitch } from "@/core/views/controls/ConfigSwitch";
import { useTranslation } from "@/texts";

import { Fold } from "../parts/Fold";
import { PanelCard } from "../parts/PanelCard";
import { SettingRow } from "../parts/SettingRow";
import type { Feature } from "./features";

const pictures = {
  zefra: {
    face: { picture: zefraFace, light: zefraFaceLight },
    imitation: { picture: zefraImitation, light: zefraImitationLight },
    gesture: { picture: zefraGesture, light: zefraGestureLight },
  },
  pemko: {
    face: { picture: pemkoFace, light: pemkoFaceLight },
    imitation: { picture: pemkoImitation, light: pemkoImitationLight },
    gesture: { picture: pemkoGesture, light: pemkoGestureLight },
  },
};

type VisionCardProps = {
  feature: Feature;
  isEnabled: boolean;
  isBusy: boolean;
  onToggle: (isWanted: boolean) => void;
};

/** One feature of the camera, and what it needs to work well. */
export function VisionCard({ feature, isEnabled, isBusy, onToggle }: VisionCardProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [isExpanded, setIsExpanded] = useState(true);
  const title = t(`config.vision.${feature}.title`);
  return (
    <PanelCard picture={pictures[useProductLine()][feature]}>
      <SettingRow title={title} description={t(`config.vision.${feature}.description`)}>
        <ConfigSwitch
          value={isEnabled}
          label={title}
          disabled={isBusy}
          setsMoving={feature === "imitation" && !isEnabled}
          onValueChange={onToggle}
        />
      </SettingRow>
      <View style={styles.line} />
      <View style={styles.notes}>
        <View style={styles.heading}>
          <Text style={styles.title}>{t("config.vision.notice")}</Text>
          <Fold
            label={t(`config.vision.${isExpanded ? "collapse" : "expand"}`)}
            isOpen={isExpanded}
            onPress={() => setIsExpanded(!isExpanded)}
          />
        </View>
        {isExpanded && <Text style={styles.notice}>{t(`config.vision.${feature}.notice`)}</Text>}
      </View>
    </PanelCard>
  );
}

const useStyles = designStyles({
  line: { height: 1, marginHorizontal: 24, backgroundColor: colors.control },
  notes: { gap: 4, paddingHorizontal: 24, paddingTop: 14, paddingBottom: 18 },
  heading: { flexDirection: "row", justifyContent: "space-between" },
  title: { fontSize: 16, lineHeight: 24, fontWeight: "500", color: colors.warm },
  notice: { fontSize: 16, lineHeight: 26, color: colors.body },
});
