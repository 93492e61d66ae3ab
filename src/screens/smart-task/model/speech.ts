import type { Action } from "./Action";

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

export const customVoice: Action<VoiceConfig> = {
  title: "自定义语音",
  detailsOf: ({ voice, text }) => [voice, text],
  configIn: ([voice, text]) =>
    voice === undefined || text === undefined ? undefined : { method: BY_TEXT, voice, text },
};

export const dialogue: Action<DialogueConfig> = {
  title: "对话",
  detailsOf: ({ duration, durationUnit, voice, wakeWord, ...config }) =>
    [
      duration + durationUnit,
      voice,
      wakeWord,
      ...FEATURES.filter((feature) => config[feature]).map((feature) => features[feature]),
    ].filter(Boolean),
  configIn(details) {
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
  },
};
