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
import { moveCard, moveOf, turnCard, turnOf } from "../model/settings";
import { dialogueCard, dialogueOf, voiceCard, voiceOf } from "../model/speech";
import type { ActionCard } from "../model/workflow";
import type { ActionDrawerState, ActionKind, OpenDrawer, Place, Settings } from "./openDrawer";

type Kind<Config> = {
  Panel: ComponentType<ConfigPanelProps<Config>>;
  cardOf: (config: Config) => Omit<ActionCard, "id">;
  settingsOf: (card: ActionCard) => Config | undefined;
  added: TextKey;
  updated: TextKey;
};

const kinds: { [Name in ActionKind]: Kind<Settings[Name]> } = {
  move: {
    Panel: MoveConfigPanel,
    cardOf: moveCard,
    settingsOf: moveOf,
    added: "smartTask.messages.moveAdded",
    updated: "smartTask.messages.moveUpdated",
  },
  turn: {
    Panel: TurnConfigPanel,
    cardOf: turnCard,
    settingsOf: turnOf,
    added: "smartTask.messages.turnAdded",
    updated: "smartTask.messages.turnUpdated",
  },
  custom_voice: {
    Panel: CustomVoicePanel,
    cardOf: voiceCard,
    settingsOf: voiceOf,
    added: "smartTask.messages.customVoiceAdded",
    updated: "smartTask.messages.customVoiceUpdated",
  },
  dialogue: {
    Panel: DialoguePanel,
    cardOf: dialogueCard,
    settingsOf: dialogueOf,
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
  const { Panel, cardOf, settingsOf, added, updated } = kinds[kind] as unknown as Kind<unknown>;
  const save = (config: unknown) => {
    if (actionId) draft.updateAction(branchId, actionId, cardOf(config));
    else draft.insertAction(branchId, cardOf(config), index);
    onClose();
    toastApi.success(t(actionId ? updated : added));
  };
  return (
    <Panel
      initialConfig={settings ?? (existing?.type === kind ? settingsOf(existing) : undefined)}
      onSave={save}
      onSwitch={(config) => show({ kind: "actions", place, from: { kind, settings: config } as typeof drawer })}
      onDelete={existing && remove}
      onClose={onClose}
    />
  );
}
