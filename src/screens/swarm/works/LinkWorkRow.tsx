import { Text, View } from "react-native";

import { WorkThumbnail } from "@/content/browse/WorkThumbnail";
import { formatDuration } from "@/content/works/durations";
import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { QuietButton } from "@/core/views/controls/QuietButton";
import { useTranslation } from "@/texts";

import { workKindTexts, type SwarmWorkItem } from "./swarmWorks";

export function LinkWorkRow({ work, onSelect }: { work: SwarmWorkItem; onSelect: () => void }) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { name, source, durationSec, thumbnailUri } = work;
  return (
    <View style={styles.row}>
      <WorkThumbnail work={{ name, posterUri: thumbnailUri }} />
      <View style={styles.about}>
        <Text style={styles.name} numberOfLines={2}>
          {name}
        </Text>
        <Text style={styles.facts}>
          {t(workKindTexts[source])} {formatDuration(durationSec)}
        </Text>
      </View>
      <QuietButton isSmall label={t("common.select")} aria-label={`${t("common.select")} ${name}`} onPress={onSelect} />
    </View>
  );
}

const useStyles = designStyles({
  row: {
    ...inRow,
    minHeight: 90,
    gap: 16,
    paddingVertical: 12,
    paddingLeft: 12,
    paddingRight: 20,
    borderRadius: 12,
    backgroundColor: colors.raised,
  },
  about: { flex: 1, gap: 2 },
  name: { fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
  facts: { fontSize: 16, lineHeight: 24, fontVariant: ["tabular-nums"], color: colors.body },
});
