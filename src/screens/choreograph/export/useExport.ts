import { router } from "expo-router";
import { useRef, useState } from "react";

import { filesOf } from "@/content/cloud/rows";
import { createUpload, untilDiscarded, type Upload } from "@/content/export/createUpload";
import { findOwnWork } from "@/content/export/findOwnWork";
import { storeWork } from "@/content/export/storeWork";
import { showExportFailure } from "@/content/export/showExportFailure";
import { ownerNow } from "@/content/ownerNow";
import { setPendingDanceFilter } from "@/content/pendingDanceFilter";
import { normalizeHubDanceType } from "@/content/works/DanceItem";
import { pause, useFlow } from "@/core/flow";
import { linkTo } from "@/core/linkTo";
import { toastApi } from "@/core/overlays/toastApi";
import { useConfirm } from "@/core/overlays/useConfirm";
import { useOnLeave } from "@/core/useOnLeave";
import { keepScreenOn } from "@/platform/keepScreenOn";
import { i18n } from "@/texts";

import type { Editor } from "../createEditor";
import { createAddresses } from "../tracks/addresses";
import { createSending } from "./createSending";
import { partsOf } from "./parts";
import { findDeleted, isPartOf, isValidDanceName, exportErrorOf, textOf } from "./exportErrorOf";

/** How long the finished progress is shown, in milliseconds. */
const DONE_MS = 1_500;

/** What the user sees of an export. `progress` is in percent. */
const beginning = { progress: 0, canStop: true };

/** Stores the tracks as a work of the user. The export ends when the user stops it or leaves the editor. */
export function useExport({ tracks, playback, untilAdded }: Editor, offeredName: string) {
  const { confirm, confirmDialog } = useConfirm();
  const [name, setName] = useState(offeredName);
  const [isNaming, setIsNaming] = useState(false);
  /** Undefined while nothing is being exported. */
  const [shown, setShown] = useState<typeof beginning>();
  const show = (change: Partial<typeof beginning>) => setShown((last) => ({ ...beginning, ...last, ...change }));
  /** The files that the latest export has stored, until the work is complete. */
  const unfinished = useRef<Upload>(undefined);

  const flow = useFlow(async (step, typed: string) => {
    const workName = typed.trim();
    const error = exportErrorOf(workName, tracks.store.getState());
    if (error) return toastApi.error(textOf(error));

    const { robotType } = ownerNow();
    const begun = unfinished.current;
    unfinished.current = undefined;
    let isDone = false;
    step.atEnd((ending) => {
      setShown(undefined);
      // After a failure, the uploaded files are kept: the work may be complete, if only the last answer was lost.
      if (ending !== "stopped" || isDone) return;
      toastApi.info(textOf("stopped"));
      unfinished.current?.discard();
    });
    // From here on, the user cannot change the tracks: the export or the name dialog covers them.
    if (!isNaming) show({});
    playback.pause();
    try {
      await step(Promise.all([untilDiscarded(), untilAdded()]));
      const found = await step(findOwnWork(workName, robotType, step));
      const isOfOtherKind = normalizeHubDanceType(found?.item?.dance_type) === "video_imitation";
      const fresh = createUpload(workName, robotType, isOfOtherKind ? undefined : found);
      /** The name is only taken by the files of a failed attempt, so the user is not asked. */
      const isResumed = found && begun?.key === fresh.key && begun.isUnfinished(found);
      const old = isResumed ? undefined : found;
      const draft = tracks.store.getState();
      if (isOfOtherKind && isPartOf(draft, workName)) return toastApi.error(textOf("usesReplaced"));
      const deleted = await step(findDeleted(draft, step));
      if (deleted) return toastApi.error(i18n.t("choreograph.export.workDeleted", { name: deleted }));
      // Another tablet may have changed the work since it was opened here.
      const isChanged = draft.workModified !== undefined && draft.workModified !== old?.item?.last_modified;
      const isAsked = old && (isOfOtherKind || draft.work !== workName || isChanged);
      const overwriting = { content: i18n.t("common.overwriteConfirm"), confirmText: i18n.t("common.overwrite") };
      // If the user declines, the next export asks for a new name.
      if (isAsked && !(await step(confirm(overwriting)))) return tracks.forgetWork();

      setIsNaming(false);
      show({});
      step.atEnd(keepScreenOn());
      const replaced = { robotType, files: old && !isOfOtherKind ? Object.keys(filesOf(old)) : [] };
      const parts = partsOf(workName, draft, createAddresses(step), replaced);
      /**
       * If the work replaces an imitation, its files are sent twice: `storeWork` first stores it under a spare name.
       */
      const total = parts.length * (isOfOtherKind ? 2 : 1);
      let count = 0;
      const sendParts = createSending(step, parts, () => {
        show({ progress: Math.min(99, Math.round((++count * 100) / total)) });
        // If this export fails, the next one asks before it replaces the work: the app can't tell its own change from
        // one by another tablet.
        tracks.store.setState({ workModified: null });
      });
      const send = async (upload: Upload) => {
        unfinished.current = upload;
        await step(sendParts(upload));
        unfinished.current = undefined;
        // The imitation that the work replaces is deleted now. After a stop, there would be no work with its name.
        show({ canStop: false });
      };
      const upload = isResumed ? begun : fresh;
      await step(storeWork({ work: tracks, upload, replaced: isOfOtherKind ? old : undefined, send }));
    } catch (error) {
      console.error("[choreograph] not exported", error);
      return showExportFailure(textOf("failed"), error);
    }
    isDone = true;
    show({ progress: 100 });
    tracks.markStored();
    toastApi.success(textOf("success"));
    await step(pause(DONE_MS));
    setPendingDanceFilter("choreograph");
    router.dismissTo(linkTo("/(creation)", { tab: "dance" }));
  });
  useOnLeave(flow.stop);

  const start = (text: string) => {
    setName(text);
    flow.run(text);
  };
  return {
    name,
    confirmDialog,
    isNaming,
    /** True while the name is being checked, or the work is being uploaded. */
    isBusy: flow.isRunning,
    progress: shown?.progress,
    /** A reopened work is exported under its name without asking, unless that name is no longer allowed. */
    onSave() {
      if (flow.isRunning) return;
      const { work } = tracks.store.getState();
      if (work && isValidDanceName(work)) start(work);
      else setIsNaming(true);
    },
    submit: (text: string) => flow.isRunning || start(text),
    closeNaming() {
      flow.stop();
      setIsNaming(false);
    },
    stop: shown?.canStop ? flow.stop : undefined,
  };
}
