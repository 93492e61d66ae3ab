import type { TextKey } from "@/texts";

import type { dialogueFeatures, DURATION_UNITS, VOICES } from "../model/speech";
import { type GAMEPAD_KEYS, type GAMEPAD_PRESSES, STORED_WEEKDAYS } from "../model/triggers";
import type { MOVE_DIRECTIONS, SPEEDS, TURN_DIRECTIONS } from "../model/walks";

type Choices = typeof SPEEDS | typeof MOVE_DIRECTIONS | typeof TURN_DIRECTIONS | typeof VOICES | typeof DURATION_UNITS;
type TriggerChoices = typeof GAMEPAD_KEYS | typeof GAMEPAD_PRESSES;
type DialogueFeatures = typeof dialogueFeatures;
/** The words that the user can choose. If one of them has no text below, the compiler reports an error. */
type Offered = (Choices | TriggerChoices)[number] | DialogueFeatures[keyof DialogueFeatures];

/** Cards are stored with Chinese words. These are their texts in the current language. */
const words: Record<Offered, TextKey> & Record<string, TextKey> = {
  在指定时间触发: "smartTask.trigger.timedDetail",
  手动点击触发: "smartTask.trigger.manualDetail",
  通过语音指令触发: "smartTask.trigger.voiceDetail",
  通过视觉识别触发: "smartTask.trigger.visualDetail",
  单日触发: "smartTask.trigger.singleDay",
  重复触发: "smartTask.trigger.repeat",
  自定义: "smartTask.timedTrigger.customFrequency",
  控制台触发: "smartTask.manualTrigger.consoleMethod",
  手柄按钮触发: "smartTask.manualTrigger.gamepadMethod",
  缓慢: "smartTask.options.speed.slow",
  正常: "smartTask.options.speed.normal",
  快速: "smartTask.options.speed.fast",
  前进: "smartTask.options.moveDirection.forward",
  后退: "smartTask.options.moveDirection.backward",
  向左: "smartTask.options.moveDirection.left",
  向右: "smartTask.options.moveDirection.right",
  向左转: "smartTask.options.turnDirection.left",
  向右转: "smartTask.options.turnDirection.right",
  连续指令: "smartTask.dialogue.continuousCommand",
  方言识别: "smartTask.dialogue.dialectRecognition",
  童声识别: "smartTask.dialogue.childVoiceRecognition",
  多模态交互: "smartTask.dialogue.multimodalInteraction",
  温柔女生: "smartTask.options.voice.gentleFemale",
  活力男生: "smartTask.options.voice.energeticMale",
  知性女生: "smartTask.options.voice.intellectualFemale",
  沉稳男生: "smartTask.options.voice.calmMale",
  米: "smartTask.move.meter",
  分钟: "smartTask.options.durationUnit.minute",
  秒: "smartTask.options.durationUnit.second",
  A键: "smartTask.manualTrigger.keyA",
  B键: "smartTask.manualTrigger.keyB",
  X键: "smartTask.manualTrigger.keyX",
  Y键: "smartTask.manualTrigger.keyY",
  点击1次: "smartTask.manualTrigger.clickOnce",
  点击2次: "smartTask.manualTrigger.clickTwice",
  长按: "smartTask.manualTrigger.longPress",
};

/** The names of the weekdays in the texts, Sunday first. */
export const WEEKDAYS = ["sun", "mon", "tue", "wed", "thu", "fri", "sat"] as const;

type Translate = (key: TextKey, values?: Record<string, string>) => string;

/** Unknown words stay as they are. */
export const translateWord = (t: Translate, word: string) => (Object.hasOwn(words, word) ? t(words[word]!) : word);

/** In English, "3米" becomes "3meters", and "每周一、三" becomes "Mon, Wed". */
export function translateCardDetail(t: Translate, detail: string) {
  const [, days] = /^每周([日一二三四五六](?:、[日一二三四五六])*)$/.exec(detail) ?? [];
  if (days) {
    const names = days
      .split("、")
      .map((day) => t(`smartTask.timedTrigger.weekday.${WEEKDAYS[STORED_WEEKDAYS.indexOf(day)]!}`));
    return t("smartTask.timedTrigger.onWeekdays", { days: names.join(t("smartTask.timedTrigger.weekdayComma")) });
  }
  const [, date] = /^([\d-]+)结束$/.exec(detail) ?? [];
  if (date) return t("smartTask.timedTrigger.until", { date });
  const [, amount = "", unit = detail] = /^(\d+(?:\.\d+)?)(米|分钟|秒)$/.exec(detail) ?? [];
  return amount + translateWord(t, unit);
}
