import { pinyin } from "pinyin-pro";
import { useState } from "react";

import { useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { isSuccess, reasonOf, type Reply, robotApi, robotNow } from "@/robot-link";
import { i18n } from "@/texts";

import { stateAfter } from "../parts/stateAfter";

type Api = ReturnType<typeof robotApi.until>;

/** Ideographs only, those of other regions and ages included. */
const isWakeWord = (word: string) => /^[\u3400-\u9FFF\uF900-\uFAFF]+$/.test(word);

/** "旅游" is "lv3 you2". */
const getWakeWordPinyin = (word: string) =>
  pinyin(word, { toneType: "num", v: true, nonZh: "consecutive", traditional: true })
    .trim()
    .replace(/\s+/g, " ")
    .toLowerCase();

/** What wakes the robot's voice. `onUnknown`: it may have taken a new word, or not. */
export function useWakeWord(onUnknown: () => void) {
  const [wakeWord, setWakeWord] = useState("");

  /** Tells whether it went well. */
  async function load(api: Api) {
    try {
      const { word } = (await api.requestAudioGetWakeupWord()).data;
      if (typeof word === "string") setWakeWord(word);
      return true;
    } catch (error) {
      console.warn("[config] fetch wakeup word failed", error);
      toastApi.error(i18n.t("config.voice.fetchWakeWordFailed"));
      return false;
    }
  }

  const changing = useFlow(async (step, word: string, onDone: () => void) => {
    const failed = i18n.t("config.voice.setWakeWordFailed");
    if (!isWakeWord(word)) return toastApi.error(i18n.t("config.voice.wakeWordOnlyChinese"));
    if (!robotNow().isConnected) return toastApi.error(failed);
    const api = robotApi.until(step);
    const answer = api.requestAudioSetWakeupWord(word, getWakeWordPinyin(word)).then(({ data }) => problemOf(data));
    const ask = () => api.requestAudioGetWakeupWord().then(({ data }) => (data.word === word ? "" : failed));
    const problem = await step(stateAfter("set wakeup word", answer, ask));
    if (problem === undefined) {
      toastApi.error(i18n.t("config.voice.fetchWakeWordFailed"));
      return onUnknown();
    }
    if (problem) return toastApi.error(problem);
    setWakeWord(word);
    onDone();
    toastApi.success(i18n.t("config.voice.wakeWordUpdated"));
  });

  return {
    wakeWord,
    load,
    /** Nothing happens while the robot still considers another word. */
    change: (word: string, onDone: () => void) => changing.isRunning || changing.run(word, onDone),
  };
}

/** Why the robot has refused a word; empty if it took it. */
function problemOf(data: Reply["data"]) {
  if (isSuccess(data)) return "";
  if (data.result === "fail_rating") return i18n.t("config.voice.wakeWordLowRating");
  return reasonOf(data) ?? i18n.t("config.voice.setWakeWordFailed");
}
