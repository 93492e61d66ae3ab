import { BY_CONSOLE } from "../model/triggers";
import type { Option } from "./OptionField";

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
