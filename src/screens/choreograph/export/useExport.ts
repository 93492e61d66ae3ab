import { router } from "expo-router";
import { useRef, useState } from "react";

import { deleteDanceLibrary, fetchHubUserMimicDanceList } from "@/content/cloud/contentApi";
import { filesOf } from "@/content/cloud/rows";
import { ownerNow } from "@/content/ownerNow";
import { setPendingDanceFilter } from "@/content/pendingDanceFilter";
import { pause, useFlow } from "@/core/flow";
import { trimmedText } from "@/core/fromOutside";
import { toastApi } from "@/core/overlays/toastApi";
import { useQuestion } from "@/core/overlays/useQuestion";
import { useOnLeave } from "@/core/useOnLeave";
import { keepScreenOn } from "@/platform/keepScreenOn";
import { i18n, type TextKey } from "@/texts";

import type { Editor } from "../createEditor";
import { createAddresses } from "../tracks/addresses";
import type { TracksState } from "../tracks/createTracks";
import { partsOf } from "./parts";
import { sendParts } from "./sendParts";

type Word = TextKey extends infer Key ? (Key extends `choreograph.export.${infer Word}` ? Word : never) : never;
const textOf = (word: Word) => i18n.t(`choreograph.export.${word}`);

export const NAME_LENGTH = 128;
export const isValidDanceName = (name: string) => /^[\p{Script=Han}A-Za-z0-9_-]{1,128}$/u.test(name.trim());

/** How long the user sees that it is done. */
const DONE_MS = 1_500;

/** Stores what lies on the tracks as a work of the user's. It ends with a stop, and when the editor is left. */
export function useExport({ tracks, playback, untilAdded }: Editor, offeredName: string) {
  const { ask, question } = useQuestion();
  const [name, setName] = useState(offeredName);
  const [isNaming, setIsNaming] = useState(false);
  /** Once it goes out, in percent. */
  const [progress, setProgress] = useState<number>();
  /** Works that this editor has left half-stored, by robot type: nobody is asked whether to replace them. */
  const [begun] = useState(() => new Set<string>());
  /** What a stop still removes from the cloud: nothing that is sent later. */
  const takingBack = useRef<Promise<unknown>>(undefined);

  const flow = useFlow(async (step, typed: string) => {
    const workName = typed.trim();
    const refusal = refusalOf(workName, tracks.store.getState());
    if (refusal) return toastApi.error(textOf(refusal));

    const { robotType, userId } = ownerNow();
    const key = `${robotType} ${workName}`;
    let isNew = true;
    let isDone = false;
    /** The last file that went out. */
    let sent: Promise<unknown> | undefined;
    step.atEnd((ending) => {
      setProgress(undefined);
      if (ending !== "stopped" || isDone) return;
      toastApi.info(textOf("stopped"));
      if (sent && isNew) takingBack.current = sent.catch(() => {}).then(() => takeBack(workName, robotType));
    });
    // From here on nobody changes the tracks: this lies over them, or the question for the name does.
    if (!isNaming) setProgress(0);
    playback.pause();
    try {
      await step(Promise.all([takingBack.current, untilAdded()]));
      const rows = await step(fetchHubUserMimicDanceList({ robotType, userId, danceName: workName }, step));
      const known = rows.find(({ item }) => trimmedText(item?.dance_name) === workName);
      const isKnown = !!known;
      isNew = !isKnown || begun.has(key);
      const { music, actions, work } = tracks.store.getState();
      if (!isNew && work !== workName && !(await step(ask(overwriting())))) return;

      setIsNaming(false);
      setProgress(0);
      step.atEnd(keepScreenOn());
      const replaced = { robotType, files: known && !isNew ? Object.keys(filesOf(known)) : [] };
      const parts = partsOf(workName, { music, actions }, createAddresses(step), replaced);
      const sending = sendParts(step, {
        ...{ name: workName, robotType, parts },
        onSend(file) {
          sent = file;
          if (isNew) begun.add(key);
        },
        onSent: (count) => setProgress(Math.min(99, Math.round((count * 100) / parts.length))),
      });
      await step(sending);
    } catch (error) {
      console.error("导出作品失败", error);
      return toastApi.error(textOf("failed"));
    }
    isDone = true;
    begun.delete(key);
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
    /** A reopened work goes back under its name at once, unless that is one that nobody could give it today. */
    onSave() {
      if (flow.isRunning) return;
      const { work } = tracks.store.getState();
      if (work && isValidDanceName(work)) start(work);
      else setIsNaming(true);
    },
    submit: (text: string) => flow.isRunning || start(text),
    closeNaming: () => flow.isRunning || setIsNaming(false),
    stop: () => progress !== 100 && flow.stop(),
  };
}

const overwriting = () => ({
  title: i18n.t("common.alert"),
  content: i18n.t("common.overwriteConfirm"),
  confirmText: i18n.t("common.overwrite"),
});

function refusalOf(name: string, { music, actions }: TracksState): Word | undefined {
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
