import { startTransition, useDeferredValue, useState } from "react";
import { FlatList } from "react-native";

import { colors } from "@/core/design/colors";
import { useDesignScale } from "@/core/design/useDesignScale";
import { useConfirm } from "@/core/overlays/useConfirm";
import { useTranslation } from "@/texts";

import type { Knowledge, KnowledgeDocument } from "../useKnowledge";
import { DocumentRow, ROW_HEIGHT } from "./DocumentRow";
import { KnowledgeDocumentDetailModal } from "./KnowledgeDocumentDetailModal";

type DocumentListProps = { robot: string; knowledge: Knowledge; found: KnowledgeDocument[] };

/**
 * The documents of a group, to be viewed, enabled and deleted. An open drawer or dialog stays open while the documents
 * are reloaded.
 */
export function DocumentList({ robot, knowledge, found }: DocumentListProps) {
  const { t } = useTranslation();
  const rowHeight = useDesignScale().scaledHeight(ROW_HEIGHT);
  const { groups, documents, state, isLimitReached, setEnabled, remove } = knowledge;
  const [viewed, setViewed] = useState("");
  const { confirm, confirmDialog } = useConfirm();
  // After a failure, the drawer closes, since it may be unknown whether the robot uses the document.
  const shown = state === "failed" ? undefined : documents.find(({ id }) => id === viewed);

  async function ask(about: "disable" | "delete", id: string) {
    const isConfirmed = await confirm({
      title: t(`config.knowledge.dialogs.${about}.title`),
      content: t(`config.knowledge.dialogs.${about}.description`),
      confirmText: t(`config.knowledge.dialogs.${about}.confirm`),
      confirmTextColor: colors.stopText,
    });
    if (!isConfirmed) return;
    if (about === "disable") return void setEnabled(id, false);
    setViewed((open) => (open === id ? "" : open));
    void remove(id);
  }
  // All rows get the same functions. So the rendered rows do not render again when others are added.
  const view = (id: string) => startTransition(() => setViewed(id));
  const enable = (id: string) => void setEnabled(id, true);
  return (
    <>
      <FlatList
        data={useDeferredValue(found)}
        keyExtractor={({ id }) => id}
        // Without `getItemLayout`, browsers show an empty area after fast scrolling. `rowHeight` includes the line
        // above the row.
        getItemLayout={(_, index) => ({ length: rowHeight, offset: rowHeight * index, index })}
        initialNumToRender={5}
        maxToRenderPerBatch={2}
        windowSize={3}
        renderItem={({ item: document }) => (
          <DocumentRow
            document={document}
            isLimitReached={isLimitReached}
            canDelete={!groups.chosen?.isDefault}
            onView={view}
            onEnable={enable}
            onAsk={ask}
          />
        )}
      />
      {shown && (
        <KnowledgeDocumentDetailModal
          key={shown.id}
          document={shown}
          robotSn={robot}
          datasetId={groups.chosen?.id ?? ""}
          isEnableLimitReached={isLimitReached}
          onClose={() => setViewed("")}
          onEnable={() => enable(shown.id)}
          onDisable={() => ask("disable", shown.id)}
        />
      )}
      {confirmDialog}
    </>
  );
}
