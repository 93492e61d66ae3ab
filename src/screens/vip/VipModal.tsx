import { useState } from "react";

import { DialogCard } from "@/core/overlays/DialogCard";
import { SimpleAlert } from "@/core/overlays/SimpleAlert";
import { useTranslation } from "@/texts";

import { emptyForm, isSameForm, type VipFormValues } from "./formRules";
import { useFaceUpload } from "./useFaceUpload";
import { VipForm } from "./VipForm";

type VipModalProps = {
  type: "add" | "edit";
  initialData?: VipFormValues;
  onConfirm: (values: VipFormValues) => void;
  onClose: () => void;
};

/** Who a guest is, and what they look like. It is there only while it is open, and begins anew each time. */
export function VipModal({ type, initialData = emptyForm, onConfirm, onClose }: VipModalProps) {
  const { t } = useTranslation();
  const [values, setValues] = useState(initialData);
  const change = (fields: Partial<VipFormValues>) => setValues((now) => ({ ...now, ...fields }));
  const { pick, isUploading, notice, closeNotice } = useFaceUpload((image) => change({ image }));
  return (
    <>
      <DialogCard
        isOpen
        title={t(`vip.vipModal.title.${type}`)}
        hasCross
        width={760}
        minHeight={594}
        onClose={onClose}
        // That is how people put the keyboard away.
        closesBeside={!isUploading && isSameForm(values, initialData)}
      >
        <VipForm
          values={values}
          onChange={change}
          onPick={pick}
          isUploading={isUploading}
          onCancel={onClose}
          onSubmit={() => {
            onClose();
            onConfirm(values);
          }}
        />
      </DialogCard>
      <SimpleAlert
        isOpen={!!notice}
        {...notice}
        buttonText={t("common.confirm")}
        onPress={closeNotice}
        onClose={closeNotice}
      />
    </>
  );
}
