import { pinyin } from "pinyin-pro";
import { useState } from "react";

import { type Step, useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { isSuccess, reasonOf, type Reply, robotApi } from "@/robot-link";
import { i18n } from "@/texts";

/** Accepts only Chinese characters, including rare ones. */
const isWakeWord = (word: string) => /^[\u3400-\u9FFF\uF900-\uFAFF]+$/.test(word);

/** For example, "旅游" becomes "lv3 you2". */
const getWakeWordPinyin = (word: string) =>
  pinyin(word, { toneType: "num", v: true, nonZh: "consecutive", traditional: true })
    .trim()
    .replace(/\s+/g, " ")
    .toLowerCase();

export function useWakeWord() {
  const [wakeWord, setWakeWord] = useState("");

  /** Resolves to true if the wake word could be read. */
  async function load(step: Step) {
    try {
      const { word } = (await step(robotApi.boundTo(step).requestAudioGetWakeupWord())).data;
      if (typeof word === "string") setWakeWord(word);
      return true;
    } catch (error) {
      console.warn("[config] fetch wakeup word failed", error);
      toastApi.error(i18n.t("config.voice.fetchWakeWordFailed"));
      return false;
    }
  }

  const changing = useFlow(async (step, word: string, onDone: () => void) => {
    if (!isWakeWord(word)) return toastApi.error(i18n.t("config.voice.wakeWordOnlyChinese"));
    try {
      const { data } = await step(robotApi.requestAudioSetWakeupWord(word, getWakeWordPinyin(word)));
      if (!isSuccess(data)) return toastApi.error(refusalOf(data));
    } catch (error) {
      console.warn("[config] set wakeup word failed", error);
      return toastApi.error(i18n.t("config.voice.setWakeWordFailed"));
    }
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

/** Why the robot has refused a word. */
function refusalOf(data: Reply["data"]) {
  if (data.result === "fail_rating") return i18n.t("config.voice.wakeWordLowRating");
  return reasonOf(data) ?? i18n.t("config.voice.setWakeWordFailed");
}
