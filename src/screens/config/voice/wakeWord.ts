import { pinyin } from "pinyin-pro";

/** Ideographs only, those of other regions and ages included. */
export const isWakeWord = (word: string) => /^[\u3400-\u9FFF\uF900-\uFAFF]+$/.test(word);

/** "旅游" is "lv3 you2". */
export const getWakeWordPinyin = (word: string) =>
  pinyin(word, { toneType: "num", v: true, nonZh: "consecutive", traditional: true })
    .trim()
    .replace(/\s+/g, " ")
    .toLowerCase();
