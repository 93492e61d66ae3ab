import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { useTranslation } from "@/texts";

import type { KnowledgeDocumentStatus } from "./documentRules";

const tints = { available: colors.text, parsing: colors.warm, failed: colors.stopText };

/** Whether the robot uses a document, or can. */
export function StatusMark({ status }: { status: KnowledgeDocumentStatus }) {
  const styles = useStyles();
  const { t } = useTranslation();
  const label = t(`config.knowledge.status.${status}`);
  if (status === "active") return <UsedMark label={label} />;
  return (
    <View style={styles.row}>
      <View style={[styles.dot, { backgroundColor: tints[status] }]} />
      <Text style={[styles.label, { color: tints[status] }]} numberOfLines={1}>
        {label}
      </Text>
    </View>
  );
}

export function UsedMark({ label, isLarge = false }: { label: string; isLarge?: boolean }) {
  const styles = useStyles();
  return (
    <View style={[styles.used, isLarge && styles.large]}>
      <Text style={[styles.label, styles.usedLabel, isLarge && styles.largeLabel]}>{label}</Text>
    </View>
  );
}

const useStyles = designStyles({
  row: { flexDirection: "row", alignItems: "center", gap: 8 },
  dot: { square: 8, borderRadius: 4 },
  label: { fontSize: 14, lineHeight: 20, fontWeight: "500" },
  used: {
    height: 26,
    alignSelf: "flex-start",
    justifyContent: "center",
    paddingHorizontal: 10,
    borderRadius: 6,
    backgroundColor: "#1AC49F24",
  },
  usedLabel: { color: colors.go },
  large: { height: 28, paddingHorizontal: 12 },
  largeLabel: { fontSize: 16, lineHeight: 24 },
});
