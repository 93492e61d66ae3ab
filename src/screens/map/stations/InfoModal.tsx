import { useState } from "react";

import { DialogCard } from "@/core/overlays/DialogCard";
import { useTranslation } from "@/texts";

import type { StationFormValues } from "../tasks/robotTask";
import { emptyForm, isSameForm } from "./formRules";
import { StationForm } from "./StationForm";
import { useExpressions } from "./useExpressions";

type InfoModalProps = {
  isOpen: boolean;
  type: "add" | "edit" | "view";
  initialData?: StationFormValues;
  onConfirm: (values: StationFormValues) => void;
  onClose: () => void;
};

/** What the robot says and does at a guide point. */
export function InfoModal({ isOpen, type, initialData = emptyForm, onConfirm, onClose }: InfoModalProps) {
  const { t } = useTranslation();
  const expressions = useExpressions(isOpen);
  /** What was typed since it opened. */
  const [edited, setEdited] = useState<StationFormValues>();
  const values = edited ?? initialData;
  const close = () => {
    setEdited(undefined);
    onClose();
  };
  return (
    <DialogCard
      isOpen={isOpen}
      title={t(`map.stationCreate.infoModal.title.${type}`)}
      hasCross
      width={1080}
      minHeight={664}
      onClose={close}
      // That is how people put the keyboard away.
      closesBeside={isSameForm(values, initialData)}
    >
      <StationForm
        values={values}
        onChange={(fields) => setEdited({ ...values, ...fields })}
        isReadOnly={type === "view"}
        expressions={expressions}
        onCancel={close}
        onSubmit={() => {
          close();
          onConfirm(values);
        }}
      />
    </DialogCard>
  );
}
