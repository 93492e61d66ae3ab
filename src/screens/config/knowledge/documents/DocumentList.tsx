import { Fragment, useState } from "react";
import { View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { useTranslation } from "@/texts";

import type { Knowledge, KnowledgeDocument } from "../useKnowledge";
import { DocumentRow } from "./DocumentRow";
import { KnowledgeDocumentDetailModal } from "./KnowledgeDocumentDetailModal";

type DocumentListProps = { robot: string; knowledge: Knowledge; found: KnowledgeDocument[] };

/** Documents to look at, use and delete. What is open about one of them stays so while they are read anew. */
export function DocumentList({ robot, knowledge, found }: DocumentListProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { groups, documents, state, isLimitReached, setEnabled, remove } = knowledge;
  const [viewed, setViewed] = useState("");
  const [question, setQuestion] = useState<{ about: "disable" | "delete"; id: string }>();
  // Whether the robot uses it must be known.
  const shown = state === "failed" ? undefined : documents.find(({ id }) => id === viewed);

  function confirm() {
    setQuestion(undefined);
    if (!question || !documents.some(({ id }) => id === question.id)) return;
    if (question.about === "disable") return void setEnabled(question.id, false);
    if (viewed === question.id) setViewed("");
    void remove(question.id);
  }
  const asked = question?.about ?? "disable";
  return (
    <>
      {found.map((document, i) => (
        <Fragment key={document.id}>
          {i > 0 && <View style={styles.line} />}
          <DocumentRow
            document={document}
            isLimitReached={isLimitReached}
            canDelete={!groups.chosen?.isDefault}
            onView={() => setViewed(document.id)}
            onEnable={() => setEnabled(document.id, true)}
            onDisable={() => setQuestion({ about: "disable", id: document.id })}
            onDelete={() => setQuestion({ about: "delete", id: document.id })}
          />
        </Fragment>
      ))}
      {found.length > 0 && <View style={styles.foot} />}
      {shown && (
        <KnowledgeDocumentDetailModal
          key={shown.id}
          document={shown}
          robotSn={robot}
          datasetId={groups.chosen?.id ?? ""}
          isEnableLimitReached={isLimitReached}
          onClose={() => setViewed("")}
          onEnable={() => setEnabled(shown.id, true)}
          onDisable={() => setQuestion({ about: "disable", id: shown.id })}
        />
      )}
      <ConfirmDialog
        isOpen={!!question}
        title={t(`config.knowledge.dialogs.${asked}.title`)}
        content={t(`config.knowledge.dialogs.${asked}.description`)}
        confirmText={t(`config.knowledge.dialogs.${asked}.confirm`)}
        confirmTextColor={colors.stopText}
        onCancel={() => setQuestion(undefined)}
        onConfirm={confirm}
      />
    </>
  );
}

const useStyles = designStyles({
  line: { height: 1, backgroundColor: colors.control },
  // The last document can be scrolled clear of the button to talk.
  foot: { height: 88 },
});
