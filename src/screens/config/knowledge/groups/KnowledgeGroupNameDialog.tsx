import { DialogCard } from "@/core/overlays/DialogCard";
import { useTranslation } from "@/texts";

import { NameForm } from "../NameForm";

const GROUP_NAME_MAX_LENGTH = 20;

type KnowledgeGroupNameDialogProps = {
  isOpen: boolean;
  title: string;
  initialName?: string;
  isSubmitting: boolean;
  onCancel: () => void;
  onConfirm: (name: string) => void;
};

/** Asks for the name of a group, new or not. */
export function KnowledgeGroupNameDialog({ isOpen, title, ...form }: KnowledgeGroupNameDialogProps) {
  const { t } = useTranslation();
  return (
    <DialogCard
      isOpen={isOpen}
      title={title}
      hasCross
      width={560}
      minHeight={364}
      onClose={form.onCancel}
      closesBeside={false}
    >
      <NameForm
        {...form}
        label={t("config.knowledge.groups.nameLabel")}
        hint={t("config.knowledge.groups.nameHint")}
        maxLength={GROUP_NAME_MAX_LENGTH}
      />
    </DialogCard>
  );
}
