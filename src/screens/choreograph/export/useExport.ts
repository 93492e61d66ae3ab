import { router } from "expo-router";
import { useState } from "react";

import { deleteDanceLibrary, exportToDanceLibrary, fetchHubUserMimicDanceList } from "@/content/cloud/contentApi";
import { ownerNow } from "@/content/ownerNow";
import { setPendingDanceFilter } from "@/content/pendingDanceFilter";
import { pause, useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { useQuestion } from "@/core/overlays/useQuestion";
import { useOnLeave } from "@/core/useOnLeave";
import { keepScreenOn } from "@/platform/keepScreenOn";
import { i18n, type TextKey } from "@/texts";

import type { Editor } from "../createEditor";
import { createAddresses } from "../tracks/addresses";
import { partsOf } from "./parts";

type Word = TextKey extends infer Key ? (Key extends `choreograph.export.${infer Word}` ? Word : never) : never;
const textOf = (word: Word) => i18n.t(`choreograph.export.${word}`);

export const NAME_LENGTH = 128;
export const isValidDanceName = (name: string) => /^[\p{Script=Han}A-Za-z0-9_-]{1,128}$/u.test(name.trim());

/** How long the user sees that it is done. */
const DONE_MS = 1_500;

/** Stores what lies on the tracks as a work of the user's. It ends with a stop, and when the editor is left. */
export function useExport({ tracks, playback }: Editor, offeredName: string) {
  const { ask, question } = useQuestion();
  const [name, setName] = useState(offeredName);
  const [isNaming, setIsNaming] = useState(false);
  /** Once it goes out, in percent. */
  const [progress, setProgress] = useState<number>();
  /** Works that this editor has left half-stored: nobody is asked whether to replace them. */
  const [begun] = useState(() => new Set<string>());

  const flow = useFlow(async (step, typed: string) => {
    const workName = typed.trim();
    const { music, actions, work } = tracks.store.getState();
    const refusal = refusalOf(workName, music, actions);
    if (refusal) return toastApi.error(textOf(refusal));

    const { robotType, userId } = ownerNow();
    /** Still to be taken back, if it ends before its time. */
    let isHalf = false;
    let sending: Promise<unknown> = Promise.resolve();
    let isNew = true;
    const fail = (error: unknown) => {
      console.error("导出作品失败", error);
      toastApi.error(textOf("failed"));
    };
    try {
      const query = { robotType, userId, danceName: workName };
      const isKnown = (await step(fetchHubUserMimicDanceList(query, step))).length > 0;
      isNew = !isKnown || begun.has(workName);
      if (!isNew && work !== workName && !(await step(ask(overwriting())))) return;
    } catch (error) {
      return fail(error);
    }

    setIsNaming(false);
    playback.pause();
    setProgress(0);
    step.atEnd(() => setProgress(undefined));
    step.atEnd(keepScreenOn());
    let isDone = false;
    step.atEnd((ending) => {
      if (ending !== "stopped" || isDone) return;
      toastApi.info(textOf("stopped"));
      if (isHalf && isNew) void sending.catch(() => {}).then(() => takeBack(workName, robotType));
    });

    const parts = partsOf(workName, { music, actions }, createAddresses(step));
    const prepare = (part: (typeof parts)[number]) => {
      const ready = part.prepare();
      // Also of a file that is ready only after a stop.
      step.atEnd(() => ready.then(({ dispose }) => dispose()).catch(() => {}));
      return ready;
    };
    try {
      // What lies in the work that is replaced must be fetched before the first file replaces it.
      const early = new Map<(typeof parts)[number], ReturnType<typeof prepare>>();
      for (const part of isNew ? [] : parts) {
        if (!part.origin || !("work" in part.origin) || part.origin.work !== workName) continue;
        early.set(part, prepare(part));
        await step(early.get(part));
      }
      for (const [i, part] of parts.entries()) {
        const { localUri, dispose } = await step(early.get(part) ?? prepare(part));
        const { file, type, durationSeconds } = part;
        isHalf = true;
        if (isNew) begun.add(workName);
        sending = exportToDanceLibrary(
          workName,
          robotType,
          { address: localUri, name: file, type },
          { filePath: file, overwrite: true, danceType: "choreography", durationSeconds, signal: step.signal },
        );
        await step(sending);
        void dispose();
        setProgress(Math.min(99, Math.round(((i + 1) * 100) / parts.length)));
      }
    } catch (error) {
      return fail(error);
    }
    isDone = true;
    begun.delete(workName);
    setProgress(100);
    tracks.markStored();
    toastApi.success(textOf("success"));
    await step(pause(DONE_MS));
    setPendingDanceFilter("choreograph");
    router.dismissTo({ pathname: "/(creation)", params: { tab: "dance" } });
  });
  useOnLeave(flow.stop);

  const start = (text: string) => {
    setName(text);
    flow.run(text);
  };
  return {
    name,
    question,
    isNaming,
    /** The name is being looked up, or the work goes out. */
    isBusy: flow.isRunning,
    progress,
    /** A reopened work goes back under its name at once. */
    onSave() {
      if (flow.isRunning) return;
      const { work } = tracks.store.getState();
      if (work && name.trim()) start(name);
      else setIsNaming(true);
    },
    submit: (text: string) => flow.isRunning || start(text),
    closeNaming: () => flow.isRunning || setIsNaming(false),
    stop: () => progress !== 100 && flow.stop(),
  };
}

const overwriting = () => ({
  title: i18n.t("common.alert"),
  content: i18n.t("creation.overwriteConfirm"),
  confirmText: i18n.t("creation.overwrite"),
});

function refusalOf(name: string, music: { name: string }[], actions: { videoUri: string }[]): Word | undefined {
  if (!name) return "nameRequired";
  if (!isValidDanceName(name)) return "invalidName";
  if (actions.length === 0) return "noVideoMaterial";
  if (actions.some(({ videoUri }) => !videoUri)) return "missingVideoSource";
  return music.some((item) => !item.name.trim()) ? "emptyAudioName" : undefined;
}

const takeBack = (name: string, robotType: string) =>
  deleteDanceLibrary(name, robotType).catch((error) =>
    console.warn("[choreograph] cleanup cancelled export failed", error),
  );
