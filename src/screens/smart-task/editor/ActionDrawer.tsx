import type { WorkItem } from "@/content/works/WorkItem";
import { toastApi } from "@/core/overlays/toastApi";
import { useTranslation } from "@/texts";

import { useWorkflowStore } from "../draft/useWorkflowStore";
import { ActionPanel } from "../drawers/ActionPanel";
import { SettingsDrawer } from "../drawers/SettingsDrawer";
import { actionCard, actions } from "../model/actions";
import type { Place } from "../model/workflow";
import type { ActionDrawerState, OpenDrawer } from "./openDrawer";

type ActionDrawerProps = {
  drawer: ActionDrawerState;
  /** Opens another drawer, or closes this one. */
  show: (next?: OpenDrawer) => void;
  askToDelete: (place: Place) => void;
  addMaterial: (work: WorkItem, place: Place) => Promise<void>;
};

/** Lets the user choose and set up an action, and saves it in the draft. */
export function ActionDrawer({ drawer, show, askToDelete, addMaterial }: ActionDrawerProps) {
  const { t } = useTranslation();
  const { workflow, putAction } = useWorkflowStore();
  const { place } = drawer;
  const { branchId, actionId } = place;
  const existing = workflow.branches.find(({ id }) => id === branchId)?.actions.find(({ id }) => id === actionId);
  const onClose = () => show();
  const remove = () => {
    onClose();
    askToDelete(place);
  };

  if (drawer.kind === "actions") {
    const { from } = drawer;
    const replaced = from ? undefined : existing;
    return (
      <ActionPanel
        selected={from?.kind}
        replaced={replaced}
        onAdd={(kind) => show(from?.kind === kind ? { ...from, place } : { kind, place })}
        onAddMaterial={(work) => addMaterial(work, place)}
        onDelete={replaced && remove}
        onClose={onClose}
      />
    );
  }
  const { kind, settings } = drawer;
  const name = kind === "custom_voice" ? "customVoice" : kind;
  return (
    <SettingsDrawer
      kind={kind}
      initial={settings ?? actions[kind].configIn(existing?.type === kind ? existing.details : [])}
      onSave={(config) => {
        putAction(place, actionCard(kind, config));
        onClose();
        toastApi.success(t(`smartTask.messages.${name}${actionId ? "Updated" : "Added"}`));
      }}
      onSwitch={(config) => show({ kind: "actions", place, from: { kind, settings: config } })}
      onDelete={existing && remove}
      onClose={onClose}
    />
  );
}
