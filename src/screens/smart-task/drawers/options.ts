import type { TextKey } from "@/texts";

import { WAKE_WORDS } from "../model/speech";
import { BY_CONSOLE } from "../model/triggers";
import type { Option } from "./OptionList";

export const speedOptions = [
  { value: "缓慢", labelKey: "smartTask.options.speed.slow" },
  { value: "正常", labelKey: "smartTask.options.speed.normal" },
  { value: "快速", labelKey: "smartTask.options.speed.fast" },
] as const satisfies Option[];

export const moveDirectionOptions = [
  { value: "前进", labelKey: "smartTask.options.moveDirection.forward" },
  { value: "后退", labelKey: "smartTask.options.moveDirection.backward" },
  { value: "向左", labelKey: "smartTask.options.moveDirection.left" },
  { value: "向右", labelKey: "smartTask.options.moveDirection.right" },
] as const satisfies Option[];

export const turnDirectionOptions = [
  { value: "向左转", labelKey: "smartTask.options.turnDirection.left" },
  { value: "向右转", labelKey: "smartTask.options.turnDirection.right" },
] as const satisfies Option[];

export const angleOptions = ["15", "30", "45", "60", "90", "120", "180"].map((value): Option => ({ value }));

export const methodOptions = [
  { value: BY_CONSOLE, labelKey: "smartTask.manualTrigger.consoleMethod" },
] as const satisfies Option[];

export const keyOptions = [
  { value: "自定义", labelKey: "smartTask.manualTrigger.keyCustom" },
  { value: "A键", labelKey: "smartTask.manualTrigger.keyA" },
  { value: "B键", labelKey: "smartTask.manualTrigger.keyB" },
  { value: "X键", labelKey: "smartTask.manualTrigger.keyX" },
  { value: "Y键", labelKey: "smartTask.manualTrigger.keyY" },
] as const satisfies Option[];

export const clickOptions = [
  { value: "点击1次", labelKey: "smartTask.manualTrigger.clickOnce" },
  { value: "点击2次", labelKey: "smartTask.manualTrigger.clickTwice" },
  { value: "长按", labelKey: "smartTask.manualTrigger.longPress" },
] as const satisfies Option[];

export const modeOptions = [
  { value: "单日触发", labelKey: "smartTask.trigger.singleDay" },
  { value: "重复触发", labelKey: "smartTask.trigger.repeat" },
] as const satisfies Option[];

export const voiceOptions = [
  { value: "温柔女生", labelKey: "smartTask.options.voice.gentleFemale" },
  { value: "活力男生", labelKey: "smartTask.options.voice.energeticMale" },
  { value: "知性女生", labelKey: "smartTask.options.voice.intellectualFemale" },
  { value: "沉稳男生", labelKey: "smartTask.options.voice.calmMale" },
] as const satisfies Option[];

/** One that the list has not is shown as it is. */
export function voiceName(t: (key: TextKey) => string, voice: string) {
  const known = voiceOptions.find(({ value }) => value === voice);
  return known ? t(known.labelKey) : voice;
}

export const unitOptions = [
  { value: "分钟", labelKey: "smartTask.options.durationUnit.minute" },
  { value: "秒", labelKey: "smartTask.options.durationUnit.second" },
] as const satisfies Option[];

export const wakeWordOptions = WAKE_WORDS.map((value): Option => ({ value }));
