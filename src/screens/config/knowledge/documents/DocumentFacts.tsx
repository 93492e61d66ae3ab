import { type ReactNode } from "react";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { useTranslation } from "@/texts";

import type { KnowledgeDocument } from "../useKnowledge";
import { formatUploadTime, getFileFormat } from "./documentRules";
import { UsedMark } from "./StatusMark";

type DocumentFactsProps = { document: KnowledgeDocument; letterCount: number };

export function DocumentFacts({ document, letterCount: count }: DocumentFactsProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { name, status, isEnabled, uploadedAt, failureReason } = document;
  const fact = (label: string, value: ReactNode, color?: string) => (
    <View style={styles.row}>
      <Text style={styles.label}>{label}</Text>
      {typeof value === "string" ? (
        <Text style={[styles.value, !!color && { color }]} numberOfLines={1}>
          {value}
        </Text>
      ) : (
        <View>{value}</View>
      )}
    </View>
  );
  return (
    <>
      {fact(
        t("config.knowledge.detail.status"),
        <UsedMark isLarge label={t(`config.knowledge.status.${isEnabled ? "active" : "available"}`)} />,
      )}
      {fact(t("config.knowledge.detail.format"), getFileFormat(name))}
      {fact(
        t("config.knowledge.detail.contentSize"),
        count > 0 ? t("config.knowledge.detail.contentSizeValue", { count }) : "--",
      )}
      {fact(t("config.knowledge.detail.uploadedAt"), formatUploadTime(uploadedAt))}
      {status === "failed" &&
        !!failureReason &&
        fact(t("config.knowledge.detail.failureReason"), failureReason, colors.stopText)}
    </>
  );
}

const useStyles = designStyles({
  row: { height: 48, flexDirection: "row", alignItems: "center" },
  label: { width: 150, fontSize: 18, lineHeight: 26, color: colors.muted },
  value: { flex: 1, fontSize: 18, lineHeight: 26, fontWeight: "500", color: colors.text },
});
