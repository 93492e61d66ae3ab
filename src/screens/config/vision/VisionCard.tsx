import { useState } from "react";
import { Text, View } from "react-native";

import pemkoFace from "@/assets/config/face-pemko.webp";
import zefraFace from "@/assets/config/face-zefra.webp";
import pemkoImitation from "@/assets/config/imitation-pemko.webp";
import zefraImitation from "@/assets/config/imitation-zefra.webp";
import pemkoGesture from "@/assets/config/gesture-pemko.webp";
import zefraGesture from "@/assets/config/gesture-zefra.webp";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Lines } from "@/core/views/Lines";
import { useTranslation } from "@/texts";

import { FoldButton } from "../parts/FoldButton";
import { PanelCard } from "../parts/PanelCard";
import { SwitchRow } from "../parts/SwitchRow";
import type { VisionFeature, useVision } from "./useVision";

const pictures = {
  face: { zefra: zefraFace, pemko: pemkoFace },
  imitation: { zefra: zefraImitation, pemko: pemkoImitation },
  gesture: { zefra: zefraGesture, pemko: pemkoGesture },
};

type VisionCardProps = { feature: VisionFeature } & ReturnType<typeof useVision>;

/** One feature of the camera, with notes on what it needs to work well. */
export function VisionCard({ feature, enabled, busy, toggleVisionSetting }: VisionCardProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [isExpanded, setIsExpanded] = useState(true);
  return (
    <PanelCard picture={pictures[feature]}>
      <SwitchRow
        title={t(`config.vision.${feature}.title`)}
        description={t(`config.vision.${feature}.description`)}
        value={!!enabled[feature]}
        disabled={busy[feature]}
        movesRobot={feature === "imitation" && !enabled.imitation}
        onValueChange={(isWanted) => toggleVisionSetting(feature, isWanted)}
      />
      <View style={styles.line} />
      <View style={styles.notes}>
        <View style={styles.heading}>
          <Text style={styles.title}>{t("config.vision.notice")}</Text>
          <FoldButton
            label={t(isExpanded ? "common.collapse" : "common.expand")}
            isOpen={isExpanded}
            onPress={() => setIsExpanded(!isExpanded)}
          />
        </View>
        {isExpanded && <Lines style={styles.notice}>{t(`config.vision.${feature}.notice`)}</Lines>}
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
