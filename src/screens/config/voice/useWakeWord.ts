import { pinyin } from "pinyin-pro";
import { useState } from "react";

import { useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { isSuccess, reasonOf, type Reply, robotApi, robotNow } from "@/robot-link";
import { i18n } from "@/texts";

import { stateAfter } from "../parts/stateAfter";

type Api = ReturnType<typeof robotApi.boundTo>;

/** Accepts only Chinese characters, including rare ones. */
const isWakeWord = (word: string) => /^[\u3400-\u9FFF\uF900-\uFAFF]+$/.test(word);

/** For example, "旅游" becomes "lv3 you2". */
const getWakeWordPinyin = (word: string) =>
  pinyin(word, { toneType: "num", v: true, nonZh: "consecutive", traditional: true })
    .trim()
    .replace(/\s+/g, " ")
    .toLowerCase();

/** The robot's wake word. `onUnknown` is called if the robot may have accepted a new one or not. */
export function useWakeWord(onUnknown: () => void) {
  const [wakeWord, setWakeWord] = useState("");

  /** Resolves with whether the wake word could be read. */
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
    const api = robotApi.boundTo(step);
    const answer = api.requestAudioSetWakeupWord(word, getWakeWordPinyin(word)).then(({ data }) => refusalOf(data));
    const ask = () => api.requestAudioGetWakeupWord().then(({ data }) => (data.word === word ? "" : failed));
    const problem = await step(stateAfter("set wakeup word", answer, ask));
    if (problem === undefined) onUnknown();
    if (problem !== "") return toastApi.error(problem ?? failed);
    setWakeWord(word);
    onDone();
    toastApi.success(i18n.t("config.voice.wakeWordUpdated"));
  });

  return {
    wakeWord,
    load,
    /** Does nothing while the robot is still checking another word. */
    change: (word: string, onDone: () => void) => changing.isRunning || changing.run(word, onDone),
  };
}

/** Why the robot has refused a word. Empty if it has accepted the word. */
function refusalOf(data: Reply["data"]) {
  if (isSuccess(data)) return "";
  if (data.result === "fail_rating") return i18n.t("config.voice.wakeWordLowRating");
  return reasonOf(data) ?? i18n.t("config.voice.setWakeWordFailed");
}
