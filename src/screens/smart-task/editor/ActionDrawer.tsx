import type { ComponentType } from "react";

import type { WorkItem } from "@/content/works/WorkItem";
import { toastApi } from "@/core/overlays/toastApi";
import { type TextKey, useTranslation } from "@/texts";

import { useWorkflowStore } from "../draft/useWorkflowStore";
import { ActionPanel } from "../drawers/ActionPanel";
import type { ConfigPanelProps } from "../drawers/ConfigPanelProps";
import { CustomVoicePanel } from "../drawers/CustomVoicePanel";
import { DialoguePanel } from "../drawers/DialoguePanel";
import { MoveConfigPanel } from "../drawers/MoveConfigPanel";
import { TurnConfigPanel } from "../drawers/TurnConfigPanel";
import { actionCard, type ActionKind, actions, type Settings } from "../model/actions";
import type { ActionDrawerState, OpenDrawer, Place } from "./openDrawer";

type Panel<Config> = { Panel: ComponentType<ConfigPanelProps<Config>>; added: TextKey; updated: TextKey };

const panels: { [Kind in ActionKind]: Panel<Settings[Kind]> } = {
  move: {
    Panel: MoveConfigPanel,
    added: "smartTask.messages.moveAdded",
    updated: "smartTask.messages.moveUpdated",
  },
  turn: {
    Panel: TurnConfigPanel,
    added: "smartTask.messages.turnAdded",
    updated: "smartTask.messages.turnUpdated",
  },
  custom_voice: {
    Panel: CustomVoicePanel,
    added: "smartTask.messages.customVoiceAdded",
    updated: "smartTask.messages.customVoiceUpdated",
  },
  dialogue: {
    Panel: DialoguePanel,
    added: "smartTask.messages.dialogueAdded",
    updated: "smartTask.messages.dialogueUpdated",
  },
};

type ActionDrawerProps = {
  drawer: ActionDrawerState;
  /** Another one, or none. */
  show: (next?: OpenDrawer) => void;
  askToDelete: (place: Place) => void;
  addMaterial: (work: WorkItem, place: Place) => Promise<void>;
};

/** Chooses an action and sets it up: what is saved goes into the draft. */
export function ActionDrawer({ drawer, show, askToDelete, addMaterial }: ActionDrawerProps) {
  const { t } = useTranslation();
  const draft = useWorkflowStore();
  const { place } = drawer;
  const { branchId, actionId, index } = place;
  const branch = draft.workflow.branches.find(({ id }) => id === branchId);
  const existing = branch?.actions.find(({ id }) => id === actionId);
  const onClose = () => show();
  const remove = () => {
    onClose();
    askToDelete(place);
  };

  if (drawer.kind === "actions") {
    const { from, material } = drawer;
    return (
      <ActionPanel
        selected={from?.kind}
        material={material}
        onAdd={(kind) => show(from?.kind === kind ? { ...from, place } : { kind, place })}
        onAddMaterial={(work) => addMaterial(work, place)}
        onDelete={material && remove}
        onClose={onClose}
      />
    );
  }
  const { kind, settings } = drawer;
  // Each panel gets settings of its own kind only.
  const { Panel, added, updated } = panels[kind] as unknown as Panel<Settings[ActionKind]>;
  const save = (config: Settings[ActionKind]) => {
    const card = actionCard(kind, config);
    if (actionId) draft.updateAction(branchId, actionId, card);
    else draft.insertAction(branchId, card, index);
    onClose();
    toastApi.success(t(actionId ? updated : added));
  };
  return (
    <Panel
      initialConfig={settings ?? (existing?.type === kind ? actions[kind].configIn(existing.details) : undefined)}
      onSave={save}
      onSwitch={(config) => show({ kind: "actions", place, from: { kind, settings: config } as typeof drawer })}
      onDelete={existing && remove}
      onClose={onClose}
    />
  );
}
