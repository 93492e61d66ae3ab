import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { useTranslation } from "@/texts";

import { Badge } from "../../parts/Badge";
import type { KnowledgeDocument } from "../useKnowledge";
import { formatUploadTime, getFileFormat } from "./documentRules";

type DocumentFactsProps = { document: KnowledgeDocument; letterCount: number };

export function DocumentFacts({ document, letterCount: count }: DocumentFactsProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { name, status, isEnabled, uploadedAt, failureReason } = document;
  const facts = {
    format: getFileFormat(name),
    contentSize: count > 0 ? t("config.knowledge.detail.contentSizeValue", { count }) : "--",
    uploadedAt: formatUploadTime(uploadedAt),
    failureReason: status === "failed" && failureReason,
  };
  return (
    <>
      <View style={styles.row}>
        <Text style={styles.label}>{t("config.knowledge.detail.status")}</Text>
        <Badge isLive label={t(`config.knowledge.status.${isEnabled ? "active" : "available"}`)} />
      </View>
      {(Object.keys(facts) as (keyof typeof facts)[]).map(
        (fact) =>
          !!facts[fact] && (
            <View key={fact} style={styles.row}>
              <Text style={styles.label}>{t(`config.knowledge.detail.${fact}`)}</Text>
              <Text style={[styles.value, fact === "failureReason" && styles.failure]} numberOfLines={1}>
                {facts[fact]}
              </Text>
            </View>
          ),
      )}
    </>
  );
}

const useStyles = designStyles({
  row: { ...inRow, height: 48 },
  label: { width: 150, fontSize: 18, lineHeight: 26, color: colors.muted },
  value: { flex: 1, fontSize: 18, lineHeight: 26, fontWeight: "500", color: colors.text },
  failure: { color: colors.stopText },
});
