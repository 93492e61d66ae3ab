import { colors } from "@/core/design/colors";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { useTranslation } from "@/texts";

import { NameDialog } from "../NameDialog";
import { KnowledgeGroupManageModal } from "./KnowledgeGroupManageModal";
import type { useGroupDialogs } from "./useGroupDialogs";
import type { KnowledgeGroup } from "./useGroups";

const GROUP_NAME_MAX_LENGTH = 20;

type GroupDialogsProps = { dialogs: ReturnType<typeof useGroupDialogs>; groups: KnowledgeGroup[] };

export function GroupDialogs({ dialogs, groups }: GroupDialogsProps) {
  const { t } = useTranslation();
  const { open, leave } = dialogs;
  const renamed = open?.is === "rename" ? open.group : undefined;
  const count = open?.is === "delete" ? open.group.documentCount : 0;
  return (
    <>
      <KnowledgeGroupManageModal
        isOpen={open?.is === "list"}
        groups={groups}
        onClose={leave}
        onRename={dialogs.startRenaming}
        onDelete={dialogs.askToDelete}
      />
      <NameDialog
        isOpen={open?.is === "create" || !!renamed}
        title={t(`config.knowledge.groups.${renamed ? "rename" : "create"}`)}
        label={t("config.knowledge.groups.nameLabel")}
        hint={t("config.knowledge.groups.nameHint")}
        initialName={renamed?.name}
        maxLength={GROUP_NAME_MAX_LENGTH}
        isSubmitting={dialogs.isSaving}
        onCancel={leave}
        onConfirm={dialogs.save}
      />
      <ConfirmDialog
        isOpen={open?.is === "delete"}
        width={440}
        title={t("config.knowledge.groups.delete.title")}
        content={t(`config.knowledge.groups.delete.${count > 0 ? "description" : "emptyDescription"}`, { count })}
        confirmText={t("config.knowledge.groups.delete.confirm")}
        confirmTextColor={colors.stopText}
        confirmLoading={dialogs.isDeleting}
        onCancel={leave}
        onConfirm={dialogs.confirmDelete}
      />
    </>
  );
}
