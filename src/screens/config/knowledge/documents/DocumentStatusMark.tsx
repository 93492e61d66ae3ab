import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { useTranslation } from "@/texts";

import { Badge } from "../../parts/Badge";
import type { KnowledgeDocumentStatus } from "./documentRules";

const tints = { available: colors.text, parsing: colors.warm, failed: colors.stopText };

export function DocumentStatusMark({ status }: { status: KnowledgeDocumentStatus }) {
  const styles = useStyles();
  const { t } = useTranslation();
  const label = t(`config.knowledge.status.${status}`);
  if (status === "active") return <Badge isLive label={label} />;
  return (
    <>
      <View style={[styles.dot, { backgroundColor: tints[status] }]} />
      <Text style={[styles.label, { color: tints[status] }]} numberOfLines={1}>
        {label}
      </Text>
    </>
  );
}

const useStyles = designStyles({
  dot: { square: 8, borderRadius: 4 },
  label: { fontSize: 14, lineHeight: 20, fontWeight: "500" },
});
