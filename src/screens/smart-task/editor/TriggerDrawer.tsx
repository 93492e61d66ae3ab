import { toastApi } from "@/core/overlays/toastApi";
import { useTranslation } from "@/texts";

import { triggerSettingsFields, useWorkflowStore } from "../draft/useWorkflowStore";
import { SettingsDrawer } from "../drawers/SettingsDrawer";
import { TriggerPanel } from "../drawers/TriggerPanel";
import { triggerKindOf, triggersWithSettings } from "../model/triggers";
import type { OpenDrawer, TriggerDrawerState } from "./openDrawer";

type TriggerDrawerProps = {
  drawer: TriggerDrawerState;
  /** Opens another drawer, or closes this one. */
  show: (next?: OpenDrawer) => void;
};

/** Lets the user choose and set up the trigger of the task or of one branch, and saves it in the draft. */
export function TriggerDrawer({ drawer, show }: TriggerDrawerProps) {
  const { t } = useTranslation();
  const draft = useWorkflowStore();
  const { trigger } = draft.workflow;
  const branchId = "branchId" in drawer ? drawer.branchId : undefined;
  const onClose = () => show();
  const remove = () => {
    onClose();
    if (branchId) draft.deleteBranch(branchId);
    else draft.deleteTrigger();
    toastApi.success(t(`smartTask.messages.${branchId ? "branchDeleted" : "triggerDeleted"}`));
  };
  const frame = { onClose, onDelete: trigger ? remove : undefined };
  if (drawer.kind === "trigger")
    return (
      <TriggerPanel
        {...frame}
        selected={drawer.from ?? triggerKindOf(trigger?.title)}
        onSelect={(kind) => show({ kind })}
      />
    );

  const { kind } = drawer;
  return (
    <SettingsDrawer
      {...frame}
      kind={kind}
      initial={(branchId && draft[triggerSettingsFields[kind]][branchId]) || triggersWithSettings[kind].defaults()}
      onSave={(config) => {
        draft.saveTrigger(kind, config, branchId);
        onClose();
        toastApi.success(t("smartTask.messages.triggerSaved"));
      }}
      onSwitch={() => show({ kind: "trigger", from: kind })}
    />
  );
}
