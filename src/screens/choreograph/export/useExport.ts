import { router } from "expo-router";
import { useRef, useState } from "react";

import { deleteDanceLibrary, exportToDanceLibrary } from "@/content/cloud/contentApi";
import { filesOf } from "@/content/cloud/rows";
import { findOwnWork } from "@/content/export/findOwnWork";
import { showExportFailure } from "@/content/export/showExportFailure";
import { ownerNow } from "@/content/ownerNow";
import { setPendingDanceFilter } from "@/content/pendingDanceFilter";
import { normalizeHubDanceType } from "@/content/works/DanceItem";
import { pause, useFlow } from "@/core/flow";
import { RequestError } from "@/core/http/request";
import { linkTo } from "@/core/linkTo";
import { toastApi } from "@/core/overlays/toastApi";
import { useConfirm } from "@/core/overlays/useConfirm";
import { useOnLeave } from "@/core/useOnLeave";
import { keepScreenOn } from "@/platform/keepScreenOn";
import { i18n } from "@/texts";

import type { Editor } from "../createEditor";
import { createFileLookup } from "../tracks/createFileLookup";
import { exportErrorOf, isValidDanceName, exportTextOf } from "./exportErrorOf";
import { filesToUpload } from "./filesToUpload";

/** How long the finished progress is shown, in milliseconds. */
const DONE_MS = 1_500;

const replacing = { danceType: "choreography", overwrite: true } as const;

/** Stores the tracks as a work of the user. The export ends when the user stops it or leaves the editor. */
export function useExport({ tracks, playback }: Editor, offeredName: string) {
  const { confirm, confirmDialog } = useConfirm();
  const [name, setName] = useState(offeredName);
  const [isNaming, setIsNaming] = useState(false);
  /** In percent. Undefined while nothing is being exported. */
  const [progress, setProgress] = useState<number>();
  /** The name of a new work of which only some files are stored yet. */
  const unfinished = useRef<string>(undefined);
  /** Resolves when the files of a stopped export are deleted. */
  const cleanUp = useRef<Promise<unknown>>(undefined);

  /** Whether the tracks contain the stored work of this name. Another type of robot may have a work of the same name. */
  function isOnTracks(name: string) {
    const { work } = tracks.store.getState();
    return work?.name === name && work.robotType === ownerNow().robotType;
  }

  const flow = useFlow(async (step, typed: string) => {
    const workName = typed.trim();
    const error = exportErrorOf(workName, tracks.store.getState());
    if (error) return toastApi.error(exportTextOf(error));

    const { robotType } = ownerNow();
    let isDone = false;
    step.atEnd((ending) => {
      setProgress(undefined);
      if (ending !== "stopped" || isDone) return;
      toastApi.info(exportTextOf("stopped"));
      // Only a new work is deleted. A work that was stored before this export is kept.
      if (unfinished.current !== workName) return;
      const warn = (error: unknown) => console.warn("[choreograph] cleanup cancelled export failed", error);
      cleanUp.current = deleteDanceLibrary(workName, robotType, { silent: true }).catch(warn);
    });
    // The user must not change the tracks any more, so the progress covers them, unless the name dialog already does.
    if (!isNaming) setProgress(0);
    playback.pause();
    try {
      await step(cleanUp.current);
      // The files of a failed export are replaced without asking.
      const old = unfinished.current === workName ? undefined : await step(findOwnWork(workName, robotType, step));
      if (normalizeHubDanceType(old?.item?.dance_type) === "video_imitation")
        return toastApi.error(i18n.t("common.nameTaken"));
      const draft = tracks.store.getState();
      const overwriting = { content: i18n.t("common.overwriteConfirm"), confirmText: i18n.t("common.overwrite") };
      if (old && !isOnTracks(workName) && !(await step(confirm(overwriting)))) return;

      setIsNaming(false);
      setProgress(0);
      step.atEnd(keepScreenOn());
      const uploads = filesToUpload(workName, draft, createFileLookup(step), Object.keys(old ? filesOf(old) : {}));
      for (const [i, { file, label, type, durationSeconds, prepare }] of uploads.entries()) {
        const copy = prepare();
        // The export may be stopped before the copy is ready. The copy is then deleted as soon as it is ready.
        step.atEnd(() => copy.then(({ dispose }) => dispose()).catch(() => {}));
        const { localUri: address } = await step(copy.catch(notLoaded(label)));
        if (!old) unfinished.current = workName;
        const options = { ...replacing, filePath: file, durationSeconds, signal: step.signal };
        await step(exportToDanceLibrary(workName, robotType, { address, name: file, type }, options));
        setProgress(Math.min(99, Math.round(((i + 1) * 100) / uploads.length)));
      }
    } catch (error) {
      console.error("[choreograph] not exported", error);
      return showExportFailure(exportTextOf("failed"), error);
    }
    isDone = true;
    unfinished.current = undefined;
    setProgress(100);
    tracks.markStored();
    toastApi.success(exportTextOf("success"));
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
      const { work, isRenamable } = tracks.store.getState();
      if (work && isOnTracks(work.name) && !isRenamable && isValidDanceName(work.name)) start(work.name);
      else setIsNaming(true);
    },
    submit: (text: string) => flow.isRunning || start(text),
    closeNaming() {
      flow.stop();
      setIsNaming(false);
    },
    stop: progress === 100 ? undefined : flow.stop,
  };
}

const notLoaded = (name: string) => (error: unknown) => {
  console.warn("[choreograph] a file was not prepared", error);
  throw new RequestError(i18n.t("common.notLoaded", { name }));
};
