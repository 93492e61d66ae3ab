import { toastApi } from "@/core/overlays/toastApi";
import { useTranslation } from "@/texts";

import { useWorkflowStore } from "../draft/useWorkflowStore";
import { ActionPanel } from "../drawers/ActionPanel";
import { ManualTriggerPanel } from "../drawers/ManualTriggerPanel";
import { MoveConfigPanel } from "../drawers/MoveConfigPanel";
import { TimedTriggerPanel } from "../drawers/TimedTriggerPanel";
import { TriggerPanel } from "../drawers/TriggerPanel";
import { TurnConfigPanel } from "../drawers/TurnConfigPanel";
import { moveCard, moveOf, turnCard, turnOf } from "../model/settings";
import { BY_CONSOLE, ONCE } from "../model/triggers";
import type { OpenDrawer, Place } from "./openDrawer";

type EditorDrawerProps = {
  drawer: OpenDrawer;
  /** Another one, or none. */
  show: (next?: OpenDrawer) => void;
  askToDelete: (place: Place) => void;
};

/** The settings of a trigger or an action: what is saved there goes into the draft. */
export function EditorDrawer({ drawer, show, askToDelete }: EditorDrawerProps) {
  const { t } = useTranslation();
  const draft = useWorkflowStore();
  const { trigger, branches } = draft.workflow;
  const onClose = () => show();

  if (!("place" in drawer)) {
    const branchId = "branchId" in drawer ? drawer.branchId : undefined;
    const remove = () => {
      onClose();
      if (branchId) draft.deleteBranch(branchId);
      else draft.deleteTrigger();
      toastApi.success(t(`smartTask.messages.${branchId ? "branchDeleted" : "triggerDeleted"}`));
    };
    const onDelete = trigger ? remove : undefined;
    if (drawer.kind === "trigger")
      return <TriggerPanel selected={drawer.selected} onSelect={(kind) => show({ kind })} {...{ onClose, onDelete }} />;
    const frame = { onClose, onDelete, onSwitch: () => show({ kind: "trigger", selected: drawer.kind }) };
    const save = (saveTrigger: () => void) => {
      saveTrigger();
      onClose();
      toastApi.success(t("smartTask.messages.triggerSaved"));
    };
    return drawer.kind === "manual" ? (
      <ManualTriggerPanel
        {...frame}
        config={(branchId && draft.branchManualConfigs[branchId]) || { method: BY_CONSOLE }}
        onSave={(config) => save(() => draft.saveManualTrigger(config, branchId))}
      />
    ) : (
      <TimedTriggerPanel
        {...frame}
        config={(branchId && draft.branchTimedConfigs[branchId]) || { mode: ONCE, date: "2026-05-20", time: "12:00" }}
        onSave={(config) => save(() => draft.saveTimedTrigger(config, branchId))}
      />
    );
  }

  const { place } = drawer;
  const { branchId, actionId, index } = place;
  const existing = branches.find(({ id }) => id === branchId)?.actions.find(({ id }) => id === actionId);
  const frame = {
    onClose,
    onDelete:
      existing &&
      (() => {
        onClose();
        askToDelete(place);
      }),
  };
  const save = (kind: "move" | "turn", card: ReturnType<typeof moveCard>) => {
    if (actionId) draft.updateAction(branchId, actionId, card);
    else draft.insertAction(branchId, card, index);
    onClose();
    toastApi.success(t(`smartTask.messages.${kind}${actionId ? "Updated" : "Added"}`));
  };
  switch (drawer.kind) {
    case "actions": {
      const { from } = drawer;
      return (
        <ActionPanel
          {...frame}
          // A card on its way to another kind keeps its bin in the drawer that it came from.
          onDelete={from ? undefined : frame.onDelete}
          selected={from?.kind}
          onAdd={(kind) => show(from?.kind === kind ? { ...from, place } : { kind, place })}
        />
      );
    }
    case "move":
      return (
        <MoveConfigPanel
          {...frame}
          initialConfig={drawer.settings ?? (existing && moveOf(existing))}
          onSave={(config) => save("move", moveCard(config))}
          onSwitch={(settings) => show({ kind: "actions", place, from: { kind: "move", settings } })}
        />
      );
    case "turn":
      return (
        <TurnConfigPanel
          {...frame}
          initialConfig={drawer.settings ?? (existing && turnOf(existing))}
          onSave={(config) => save("turn", turnCard(config))}
          onSwitch={(settings) => show({ kind: "actions", place, from: { kind: "turn", settings } })}
        />
      );
  }
}
