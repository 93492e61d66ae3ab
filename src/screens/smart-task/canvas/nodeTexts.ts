import type { TextKey } from "@/texts";

import type { ActionKind } from "../model/actions";
import type { MaterialType } from "../model/workflow";

/** How what is kept in Chinese is called in the language of the moment. */
const titles: Record<string, TextKey> = {
  move: "smartTask.actions.move",
  turn: "smartTask.actions.turn",
  wait: "smartTask.actions.wait",
  loop: "smartTask.actions.loop",
  custom_voice: "smartTask.actions.customVoice",
  low_power: "smartTask.actions.lowPower",
  pose: "smartTask.actions.pose",
  dialogue: "smartTask.actions.dialogue",
  action_run: "smartTask.actions.materialAction",
  dance_run: "smartTask.actions.materialDance",
  choreography_run: "smartTask.actions.materialChoreography",
  video_imitation_run: "smartTask.actions.materialVideoImitation",
  teaching_run: "smartTask.actions.materialTeaching",
} satisfies Record<ActionKind | MaterialType, TextKey> & Record<string, TextKey>;

const triggerTitles: Record<string, TextKey> = {
  定时触发: "smartTask.trigger.timed",
  手动触发: "smartTask.trigger.manual",
  语音触发: "smartTask.trigger.voiceTrigger",
  视觉触发: "smartTask.trigger.visualTrigger",
};

const units: Record<string, TextKey> = {
  米: "smartTask.move.meter",
  分钟: "smartTask.options.durationUnit.minute",
  秒: "smartTask.options.durationUnit.second",
};

const details: Record<string, TextKey> = {
  ...units,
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
};

type Translate = (key: TextKey) => string;
const find = (table: Record<string, TextKey>, word: string) => (Object.hasOwn(table, word) ? table[word] : undefined);

/** A branch's head is a trigger, too; its own label is never shown. */
export function titleOf(t: Translate, type: string, title: string) {
  if (type === "trigger") return t(find(triggerTitles, title) ?? "smartTask.canvas.trigger");
  const key = find(titles, type);
  return key ? t(key) : title;
}

/** "3米" is "3meters" in English; what no table knows stays as it is. */
export function detailOf(t: Translate, detail: string) {
  const [, amount, unit = ""] = /^(\d+(?:\.\d+)?)(米|分钟|秒)$/.exec(detail) ?? [];
  if (amount) return amount + t(units[unit]!);
  const key = find(details, detail);
  return key ? t(key) : detail;
}
