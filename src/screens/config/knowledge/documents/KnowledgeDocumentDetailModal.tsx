import FileText from "lucide-react-native/icons/file-text";
import { useEffect, useEffectEvent, useState } from "react";
import { ActivityIndicator, Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { useFlow } from "@/core/flow";
import { MainButton } from "@/core/views/controls/MainButton";
import { QuietButton } from "@/core/views/controls/QuietButton";
import { FadedRows } from "@/core/views/FadedRows";
import { useTranslation } from "@/texts";

import { getKnowledgeFileChunks } from "../knowledgeApi";
import { SideDrawer } from "../SideDrawer";
import type { KnowledgeDocument } from "../useKnowledge";
import { DocumentFacts } from "./DocumentFacts";
import { type PreparedText, prepareText } from "./prepareText";

type KnowledgeDocumentDetailModalProps = {
  document: KnowledgeDocument;
  robotSn: string;
  datasetId: string;
  isEnableLimitReached: boolean;
  onClose: () => void;
  onEnable: () => void;
  onDisable: () => void;
};

const nothing: PreparedText = { pieces: [], count: 0 };

/** A drawer with the text that the service has extracted from a document. */
export function KnowledgeDocumentDetailModal(props: KnowledgeDocumentDetailModalProps) {
  const { document, robotSn, datasetId, isEnableLimitReached, onClose, onEnable, onDisable } = props;
  const styles = useStyles();
  const { t } = useTranslation();
  const [{ pieces, count }, setPreview] = useState(nothing);
  const isReadable = document.status === "active" || document.status === "available";
  const reading = useFlow(async (step) => {
    setPreview(nothing);
    if (!isReadable) return;
    try {
      const parts = await step(getKnowledgeFileChunks(robotSn, datasetId, document.id));
      setPreview(await step(prepareText(parts.filter(Boolean).join("\n\n"), step)));
    } catch (error) {
      console.warn("[config] the parsed text cannot be read", error);
    }
  });
  const read = useEffectEvent(reading.run);
  useEffect(() => read(), [isReadable]);

  const shown = pieces.length > 0 ? pieces : [reading.isRunning ? "" : t("config.knowledge.detail.previewEmpty")];
  const action = t(`config.knowledge.actions.${document.isEnabled ? "disable" : "enable"}`);
  return (
    <SideDrawer
      isOpen
      icon={FileText}
      title={document.name}
      action={
        document.isEnabled || !isEnableLimitReached ? (
          <MainButton style={styles.button} label={action} onPress={document.isEnabled ? onDisable : onEnable} />
        ) : (
          // A press explains why the document cannot be enabled.
          <QuietButton style={styles.button} color={colors.muted} label={action} onPress={onEnable} />
        )
      }
      onClose={onClose}
    >
      <FadedRows
        style={styles.area}
        background={colors.drawerFoot}
        data={shown}
        initialNumToRender={2}
        maxToRenderPerBatch={2}
        windowSize={5}
        contentContainerStyle={styles.content}
        ListHeaderComponent={
          <>
            <DocumentFacts document={document} letterCount={count} />
            <Text style={styles.heading}>{t("config.knowledge.detail.preview")}</Text>
          </>
        }
        renderItem={({ item, index }) => (
          <View
            style={[
              styles.piece,
              index === 0 && styles.first,
              index === shown.length - 1 && styles.last,
              shown.length === 1 && styles.alone,
            ]}
          >
            {item ? (
              <Text style={[styles.text, pieces.length === 0 && styles.nothing]}>{item}</Text>
            ) : (
              <ActivityIndicator size="small" color={colors.body} />
            )}
          </View>
        )}
      />
    </SideDrawer>
  );
}

const useStyles = designStyles({
  area: { flex: 1 },
  content: { paddingHorizontal: 32, paddingTop: 12, paddingBottom: 40 },
  heading: { marginTop: 20, marginBottom: 12, fontSize: 18, lineHeight: 26, fontWeight: "600", color: colors.text },
  // The pieces have borders only at their sides, so that all of them together look like one box.
  piece: {
    paddingHorizontal: 24,
    borderLeftWidth: 1,
    borderRightWidth: 1,
    borderColor: colors.edge,
    backgroundColor: colors.field,
  },
  first: { paddingTop: 24, borderTopWidth: 1, borderTopLeftRadius: 12, borderTopRightRadius: 12 },
  last: { paddingBottom: 24, borderBottomWidth: 1, borderBottomLeftRadius: 12, borderBottomRightRadius: 12 },
  alone: { minHeight: 192 },
  text: { fontSize: 18, lineHeight: 28, color: colors.body },
  nothing: { color: colors.muted },
  button: { width: 180, paddingHorizontal: 12 },
});
