import { useTranslation } from "@/texts";

import { DialogCard } from "./DialogCard";
import { InputForm, type InputFormProps } from "./InputForm";

type InputDialogProps = InputFormProps & { isOpen?: boolean; title?: string };

/** Asks for one short text, such as a name. The caller closes it. */
export function InputDialog({ isOpen = false, title, ...form }: InputDialogProps) {
  const { t } = useTranslation();
  return (
    <DialogCard
      isOpen={isOpen}
      width={560}
      title={title ?? t("common.components.inputDialog.inputName")}
      // While submitting, neither the back button nor the dialog's buttons close it.
      onClose={form.isSubmitting ? undefined : form.onClose}
      closesBeside={false}
    >
      <InputForm key={form.initialValue} {...form} />
    </DialogCard>
  );
}
