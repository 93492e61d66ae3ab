import Plus from "lucide-react-native/icons/plus";
import { type ReactNode, useState } from "react";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { centered, designStyles, inRow } from "@/core/design/designStyles";
import { MainButton } from "@/core/views/controls/MainButton";
import { SearchBox } from "@/core/views/controls/SearchBox";
import { EmptyState } from "@/core/views/waiting/EmptyState";
import { LoadingState } from "@/core/views/waiting/LoadingState";
import { useTranslation } from "@/texts";

import { PanelCard } from "../../parts/PanelCard";
import type { Knowledge } from "../useKnowledge";
import { useColumnStyles } from "./useColumnStyles";
import { DocumentList } from "./DocumentList";
import { KnowledgeUploadDialog } from "./KnowledgeUploadDialog";
import { useDocumentUpload } from "./useDocumentUpload";

/** The documents of one group. */
export function DocumentCard({ robot, knowledge }: { robot: string; knowledge: Knowledge }) {
  const styles = { ...useColumnStyles(), ...useStyles() };
  const { t } = useTranslation();
  const { state, documents, reload, rereadDocuments } = knowledge;
  const { chosen } = knowledge.groups;
  const group = chosen?.id ?? "";
  const upload = useDocumentUpload({ robot, group, onUploaded: rereadDocuments });
  const [search, setSearch] = useState({ group, text: "" });
  // Another group starts with an empty search. The card is not remounted for this, since that would end an upload.
  if (search.group !== group) setSearch({ group, text: "" });
  const sought = search.text.trim().toLowerCase();
  const found = documents.filter(({ name }) => name.toLowerCase().includes(sought));

  const areas: Record<typeof state, ReactNode> = {
    loading: <LoadingState style={styles.centre} />,
    failed: (
      <EmptyState style={styles.centre} title={t("config.knowledge.errors.loadFailed")}>
        <MainButton isSmall style={styles.reload} label={t("config.knowledge.errors.reload")} onPress={reload} />
      </EmptyState>
    ),
    ready: found.length === 0 && <EmptyState style={styles.centre} title={t("config.knowledge.empty")} />,
  };
  return (
    <PanelCard style={styles.card}>
      <View style={styles.head}>
        <View style={styles.group}>
          <Text style={styles.title} numberOfLines={1}>
            {chosen?.name}
          </Text>
          <Text style={styles.total} numberOfLines={1}>
            {t("config.knowledge.total", { count: documents.length })}
          </Text>
        </View>
        <SearchBox
          isSmall
          style={styles.search}
          placeholder={t("common.searchPlaceholder")}
          value={search.text}
          onChangeText={(text) => setSearch({ group, text })}
        />
        <MainButton
          isSmall
          style={styles.upload}
          icon={Plus}
          label={t("config.knowledge.upload")}
          disabled={!chosen || chosen.isDefault}
          onPress={upload.pick}
        />
      </View>
      <View style={styles.columns}>
        {(["name", "status", "uploadedAt", "actions"] as const).map((column) => (
          <Text key={column} style={[styles.column, styles[column]]}>
            {t(`config.knowledge.columns.${column}`)}
          </Text>
        ))}
      </View>
      {areas[state]}
      <DocumentList robot={robot} knowledge={knowledge} found={state === "ready" ? found : []} />
      <KnowledgeUploadDialog upload={upload} />
    </PanelCard>
  );
}

const useStyles = designStyles({
  card: { flexGrow: 1, minHeight: 432, paddingHorizontal: 24 },
  head: { ...inRow, height: 84, gap: 16 },
  group: { flex: 1, flexDirection: "row", alignItems: "baseline", gap: 12 },
  title: { flexShrink: 1, fontSize: 20, lineHeight: 28, fontWeight: "600", color: colors.text },
  total: { flexShrink: 0, fontSize: 16, lineHeight: 24, color: colors.muted },
  search: { width: 240, height: 48, paddingHorizontal: 16, borderRadius: 24 },
  upload: { paddingHorizontal: 22 },
  columns: { ...inRow, height: 40, marginHorizontal: -24, paddingHorizontal: 24, backgroundColor: "#0A0B0F59" },
  column: { fontSize: 14, lineHeight: 20, fontWeight: "500", color: colors.muted },
  centre: { ...centered, minHeight: 302, backgroundColor: "transparent" },
  reload: { marginTop: 20 },
});
