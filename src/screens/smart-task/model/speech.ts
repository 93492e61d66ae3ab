import { ACTION_COLOR, type ActionCard } from "./workflow";

/** Both live on their cards only: the robot does not perform them yet. */
export type VoiceConfig = { method: string; text: string; voice: string };
export type DialogueConfig = {
  duration: string;
  durationUnit: string;
  voice: string;
  wakeWord: string;
} & Record<Feature, boolean>;

export const BY_TEXT = "文案输入";
export const WAKE_WORDS = ["Hi，Pemko", "Hey，Robot", "你好佩可"] as const;

/** What a dialogue can do, as its card names it. */
const features = {
  continuousCommand: "连续指令",
  dialectRecognition: "方言识别",
  childVoiceRecognition: "童声识别",
  multimodalInteraction: "多模态交互",
} as const;
export type Feature = keyof typeof features;
export const FEATURES = Object.keys(features) as Feature[];

export const voiceCard = ({ voice, text }: VoiceConfig) => ({
  type: "custom_voice",
  title: "自定义语音",
  details: [voice, text],
  iconBg: ACTION_COLOR,
});

export const voiceOf = ({ details: [voice, text] }: ActionCard): VoiceConfig | undefined =>
  voice === undefined || text === undefined ? undefined : { method: BY_TEXT, voice, text };

export const dialogueCard = ({ duration, durationUnit, voice, wakeWord, ...config }: DialogueConfig) => ({
  type: "dialogue",
  title: "对话",
  details: [
    duration + durationUnit,
    voice,
    wakeWord,
    ...FEATURES.filter((feature) => config[feature]).map((feature) => features[feature]),
  ].filter(Boolean),
  iconBg: ACTION_COLOR,
});

export function dialogueOf({ details }: ActionCard): DialogueConfig | undefined {
  const [duration, voice, wakeWord = WAKE_WORDS[0]] = details;
  if (duration === undefined || voice === undefined) return undefined;
  const isOn = (feature: Feature) => details.includes(features[feature]);
  return {
    duration: duration.replace(/\D/g, ""),
    durationUnit: duration.includes("秒") ? "秒" : "分钟",
    voice,
    wakeWord,
    continuousCommand: isOn("continuousCommand"),
    dialectRecognition: isOn("dialectRecognition"),
    childVoiceRecognition: isOn("childVoiceRecognition"),
    multimodalInteraction: isOn("multimodalInteraction"),
  };
}
