import { toastApi } from "@/core/overlays/toastApi";
import { useTranslation } from "@/texts";

import { useWorkflowStore } from "../draft/useWorkflowStore";
import { ManualTriggerPanel } from "../drawers/ManualTriggerPanel";
import { TimedTriggerPanel } from "../drawers/TimedTriggerPanel";
import { TriggerPanel } from "../drawers/TriggerPanel";
import { BY_CONSOLE, ONCE } from "../model/triggers";
import type { OpenDrawer, TriggerDrawerState } from "./openDrawer";

type TriggerDrawerProps = {
  drawer: TriggerDrawerState;
  /** Another one, or none. */
  show: (next?: OpenDrawer) => void;
};

/** What sets the task off, as a whole or one of its branches: what is saved goes into the draft. */
export function TriggerDrawer({ drawer, show }: TriggerDrawerProps) {
  const { t } = useTranslation();
  const draft = useWorkflowStore();
  const branchId = "branchId" in drawer ? drawer.branchId : undefined;
  const onClose = () => show();
  const remove = () => {
    onClose();
    if (branchId) draft.deleteBranch(branchId);
    else draft.deleteTrigger();
    toastApi.success(t(`smartTask.messages.${branchId ? "branchDeleted" : "triggerDeleted"}`));
  };
  const frame = { onClose, onDelete: draft.workflow.trigger ? remove : undefined };
  if (drawer.kind === "trigger")
    return <TriggerPanel {...frame} selected={drawer.selected} onSelect={(kind) => show({ kind })} />;

  const onSwitch = () => show({ kind: "trigger", selected: drawer.kind });
  const save = (saveTrigger: () => void) => {
    saveTrigger();
    onClose();
    toastApi.success(t("smartTask.messages.triggerSaved"));
  };
  if (drawer.kind === "manual") {
    const config = (branchId && draft.branchManualConfigs[branchId]) || { method: BY_CONSOLE };
    const handleSave = (saved: typeof config) => save(() => draft.saveManualTrigger(saved, branchId));
    return <ManualTriggerPanel {...frame} onSwitch={onSwitch} config={config} onSave={handleSave} />;
  }
  const config = (branchId && draft.branchTimedConfigs[branchId]) || { mode: ONCE, date: "2026-05-20", time: "12:00" };
  const handleSave = (saved: typeof config) => save(() => draft.saveTimedTrigger(saved, branchId));
  return <TimedTriggerPanel {...frame} onSwitch={onSwitch} config={config} onSave={handleSave} />;
}
