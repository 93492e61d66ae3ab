import { router } from "expo-router";
import { useState } from "react";

import { filesOf } from "@/content/cloud/rows";
import { untilCleanedUp, cleanUp } from "@/content/export/cleanUps";
import { findOwnWork } from "@/content/export/findOwnWork";
import { storeWork } from "@/content/export/storeWork";
import { tellExportFailure } from "@/content/export/tellExportFailure";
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
import { isHalfStored } from "./isHalfStored";
import { partsOf } from "./parts";
import { isPartOf, isValidDanceName, refusalOf, textOf } from "./refusalOf";

/** How long the finished progress is shown, in milliseconds. */
const DONE_MS = 1_500;

/** Stores the tracks as a work of the user. The export ends when the user stops it or leaves the editor. */
export function useExport({ tracks, playback, untilAdded }: Editor, offeredName: string) {
  const { confirm, confirmDialog } = useConfirm();
  const [name, setName] = useState(offeredName);
  const [isNaming, setIsNaming] = useState(false);
  /** In percent, while the work is being uploaded. */
  const [progress, setProgress] = useState<number>();
  /** Too late to stop: the replaced work is being deleted, so that a stop would leave no work with its name. */
  const [isTooLate, setIsTooLate] = useState(false);

  const flow = useFlow(async (step, typed: string) => {
    const workName = typed.trim();
    const refusal = refusalOf(workName, tracks.store.getState());
    if (refusal) return toastApi.error(textOf(refusal));

    const { robotType } = ownerNow();
    /** The name of a new work that is stored in part. A stop deletes it. */
    let partialWork: string | undefined;
    let isDone = false;
    /** The latest upload. */
    let lastUpload: Promise<unknown> | undefined;
    const untilSent = () => Promise.allSettled([lastUpload]);
    // Another tablet may have stored a work with this name in the meantime. Nobody else uses a spare name.
    const isLeft = () => partialWork !== workName || isFree(workName, robotType);
    step.atEnd((ending) => {
      setProgress(undefined);
      setIsTooLate(false);
      // After a failure, the uploaded files are kept: the work may be complete, if only the last answer was lost.
      if (ending !== "stopped" || isDone) return;
      toastApi.info(textOf("stopped"));
      if (partialWork) cleanUp(partialWork, robotType, untilSent().then(isLeft));
    });
    // From here on, the user cannot change the tracks: the export or the name dialog covers them.
    if (!isNaming) setProgress(0);
    playback.pause();
    try {
      await step(Promise.all([untilCleanedUp(), untilAdded()]));
      const found = await step(findOwnWork(workName, robotType, step));
      const old = found && isHalfStored(found) ? undefined : found;
      const isOfOtherKind = normalizeHubDanceType(old?.item?.dance_type) === "video_imitation";
      const draft = tracks.store.getState();
      if (isOfOtherKind && isPartOf(draft, workName)) return toastApi.error(textOf("usesReplaced"));
      // Somebody may have changed the work since it was opened here.
      const isChanged = draft.workModified !== undefined && draft.workModified !== old?.item?.last_modified;
      const isAsked = old && (isOfOtherKind || draft.work !== workName || isChanged);
      // The next export then asks for a new name.
      if (isAsked && !(await step(confirm(overwriting())))) return tracks.forgetWork();

      tracks.store.setState({ workModified: undefined });
      setIsNaming(false);
      setProgress(0);
      step.atEnd(keepScreenOn());
      const replaced = { robotType, files: old && !isOfOtherKind ? Object.keys(filesOf(old)) : [] };
      const parts = partsOf(workName, draft, createAddresses(step), replaced);
      const files = parts.length * (isOfOtherKind ? 2 : 1);
      let count = 0;
      const send = createSending(step, {
        ...{ robotType, parts },
        onSend(file, name) {
          lastUpload = file;
          // A choreography that is being replaced stays intact until the last file, so a stop must not delete it.
          if (!old || isOfOtherKind) partialWork = name;
        },
        onSent: () => setProgress(Math.min(99, Math.round((++count * 100) / files))),
        beforeLast: () => old || demandFree(workName, robotType),
      });
      const store = async (name: string) => {
        await step(send(name));
        partialWork = undefined;
        setIsTooLate(isOfOtherKind);
      };
      await step(storeWork({ work: tracks, name: workName, robotType, replaces: isOfOtherKind, store, untilSent }));
    } catch (error) {
      console.error("[choreograph] not exported", error);
      return tellExportFailure(textOf("failed"), error);
    }
    isDone = true;
    setProgress(100);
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
    progress,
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
    stop: isTooLate || progress === 100 ? undefined : flow.stop,
  };
}

/** False if the user has a complete work with this name. */
async function isFree(name: string, robotType: string) {
  const work = await findOwnWork(name, robotType, { silent: true });
  return !work || isHalfStored(work);
}
/** Fails if another tablet has taken the name during the export. The next attempt asks whether to replace that work. */
async function demandFree(name: string, robotType: string) {
  if (!(await isFree(name, robotType))) throw new Error(`The name ${name} is taken`);
}

const overwriting = () => ({
  title: i18n.t("common.alert"),
  content: i18n.t("common.overwriteConfirm"),
  confirmText: i18n.t("common.overwrite"),
});
