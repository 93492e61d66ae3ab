import { Text, View } from "react-native";
import Animated from "react-native-reanimated";

import light from "@/assets/imitate/learning-light.webp";
import picture from "@/assets/imitate/learning.webp";
import { colors } from "@/core/design/colors";
import { centered, designStyles, bordered } from "@/core/design/designStyles";
import { LitImage } from "@/core/views/LitImage";
import { Touchable } from "@/core/views/Touchable";
import { LoadingImage } from "@/core/views/waiting/LoadingImage";
import { useTranslation } from "@/texts";

import type { GenerateRecord } from "../records/GenerateRecord";
import { formatEstimatedWait, normalizeProgress } from "./progress";

type GenerationStateProps = { record: GenerateRecord; canceling: boolean; onCancelGenerate: () => void };

const learning = { picture, light };

/** Says how far the cloud is with a motion, or that it has failed. */
export function GenerationState({ record, canceling, onCancelGenerate }: GenerationStateProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { status, queueAhead, estimatedWaitSeconds, generationProgress } = record;
  const progress = normalizeProgress(generationProgress);
  return (
    <>
      <LitImage style={styles.picture} of={learning} />
      {status === "failed" && (
        <View style={styles.column}>
          <Text style={styles.title}>{t("imitate.generateFailed")}</Text>
          <Text style={styles.detail}>{t("imitate.generateFailedHint")}</Text>
        </View>
      )}
      {status === "queued" && (
        <View style={styles.column}>
          <Text style={styles.title}>{t("imitate.queuing")}</Text>
          <Text style={styles.detail}>
            {t("imitate.queueInfo", {
              position: queueAhead ?? "--",
              wait: formatEstimatedWait(estimatedWaitSeconds, t),
            })}
          </Text>
          <Touchable
            style={[styles.cancel, canceling && styles.busy]}
            hitSlop={12}
            disabled={canceling}
            onPress={onCancelGenerate}
          >
            <Text style={styles.cancelLabel}>{t(canceling ? "imitate.canceling" : "common.cancel")}</Text>
          </Touchable>
        </View>
      )}
      {status === "generating" && (
        <View style={styles.column}>
          <LoadingImage style={styles.spinner} />
          <Text style={[styles.title, styles.generating]}>{t("imitate.generating")}</Text>
          <Text style={styles.percentage}>{progress}%</Text>
          <View style={styles.track} role="progressbar" aria-valuenow={progress} aria-valuemin={0} aria-valuemax={100}>
            <Animated.View
              style={[
                styles.fill,
                { width: `${progress}%`, transitionProperty: "width", transitionDuration: FILLING_MS },
              ]}
            />
          </View>
        </View>
      )}
    </>
  );
}

const FILLING_MS = 200;

const useStyles = designStyles({
  picture: { position: "absolute", left: -1, top: -1, width: 813, height: 457 },
  column: { ...centered, flex: 1, gap: 8 },
  title: { fontSize: 22, lineHeight: 32, fontWeight: "500", color: colors.text },
  // With this width, the text does not cover the two figures in the picture.
  detail: { maxWidth: 290, fontSize: 16, lineHeight: 24, textAlign: "center", color: colors.body },
  cancel: {
    ...bordered,
    ...centered,
    width: 140,
    height: 46,
    marginTop: 16,
    borderRadius: 12,
    backgroundColor: colors.surface,
  },
  busy: { opacity: 0.4 },
  cancelLabel: { fontSize: 18, lineHeight: 26, fontWeight: "500", color: colors.text },
  spinner: { square: 48, marginBottom: 24 },
  generating: { marginBottom: 24 },
  percentage: { fontSize: 24, lineHeight: 32, fontVariant: ["tabular-nums"], color: colors.body },
  track: { width: 600, height: 10, marginTop: 8, borderRadius: 5, overflow: "hidden", backgroundColor: colors.surface },
  fill: { height: 10, borderRadius: 5, backgroundColor: colors.go },
});
