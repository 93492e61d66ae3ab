import { router } from "expo-router";
import { useState } from "react";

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
import { createUploader } from "./createUploader";
import { exportErrorOf, isValidDanceName, exportTextOf } from "./exportErrorOf";

/** How long the finished progress is shown, in milliseconds. */
const DONE_MS = 1_500;

/** Stores the tracks as a work of the user. The export ends when the user stops it or leaves the editor. */
export function useExport({ tracks, playback }: Editor, offeredName: string) {
  const { confirm, confirmDialog } = useConfirm();
  const [name, setName] = useState(offeredName);
  const [isNaming, setIsNaming] = useState(false);
  /** In percent. Undefined while no progress is shown. */
  const [progress, setProgress] = useState<number>();
  const [uploader] = useState(createUploader);

  /** Whether the tracks contain the stored work of this name. Another type of robot may have a work of the same name. */
  function isOnTracks(name: string) {
    const { work } = tracks.store.getState();
    return work?.name === name && work.robotType === ownerNow().robotType;
  }

  /** Shows the finished progress for a moment, and then the list with the work. */
  const closing = useFlow(async (step) => {
    await step(pause(DONE_MS));
    setPendingDanceFilter("choreograph");
    router.dismissTo(linkTo("/(creation)", { tab: "dance" }));
  });
  useOnLeave(closing.stop);

  const flow = useFlow(async (step, typed: string) => {
    const workName = typed.trim();
    const error = exportErrorOf(workName, tracks.store.getState());
    if (error) return toastApi.error(exportTextOf(error));

    const { robotType } = ownerNow();
    step.atEnd((ending) => {
      setProgress(undefined);
      if (ending === "stopped") toastApi.info(exportTextOf("stopped"));
    });
    // The user must not change the tracks any more, so the progress covers them, unless the name dialog already does.
    if (!isNaming) setProgress(0);
    playback.pause();
    try {
      const old = await step(uploader.findOld(step, workName, robotType));
      if (normalizeHubDanceType(old?.item?.dance_type) === "video_imitation")
        return toastApi.error(i18n.t("common.nameTaken"));
      const overwriting = { content: i18n.t("common.overwriteConfirm"), confirmText: i18n.t("common.overwrite") };
      if (old && !isOnTracks(workName) && !(await step(confirm(overwriting)))) return;

      setIsNaming(false);
      setProgress(0);
      step.atEnd(keepScreenOn());
      const work = { name: workName, robotType, tracks: tracks.store.getState(), old };
      await step(uploader.upload(step, work, setProgress));
    } catch (error) {
      console.error("[choreograph] not exported", error);
      return showExportFailure(exportTextOf("failed"), error);
    }
    tracks.markStored();
    toastApi.success(exportTextOf("success"));
    closing.run();
  });
  useOnLeave(flow.stop);

  const isBusy = flow.isRunning || closing.isRunning;
  const start = (text: string) => {
    setName(text);
    flow.run(text);
  };
  return {
    name,
    confirmDialog,
    isNaming,
    /** True while the name is being checked, or the work is being uploaded. */
    isBusy,
    progress: closing.isRunning ? 100 : progress,
    /** A reopened work is exported under its name without asking, unless that name is no longer allowed. */
    onSave() {
      if (isBusy) return;
      const { work, isRenamable } = tracks.store.getState();
      if (work && isOnTracks(work.name) && !isRenamable && isValidDanceName(work.name)) start(work.name);
      else setIsNaming(true);
    },
    submit: (text: string) => isBusy || start(text),
    closeNaming() {
      flow.stop();
      setIsNaming(false);
    },
    stop: closing.isRunning ? undefined : flow.stop,
  };
}
