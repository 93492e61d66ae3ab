import type { Action } from "./Action";

/** The features of a dialogue, as its card stores them. */
export const dialogueFeatures = {
  continuousCommand: "连续指令",
  dialectRecognition: "方言识别",
  childVoiceRecognition: "童声识别",
  multimodalInteraction: "多模态交互",
} as const;
export type DialogueFeature = keyof typeof dialogueFeatures;
export const DIALOGUE_FEATURES = Object.keys(dialogueFeatures) as DialogueFeature[];

export type VoiceConfig = { voice: string; text: string };
export type DialogueConfig = {
  duration: string;
  durationUnit: string;
  voice: string;
  wakeWord: string;
  /** The features that are switched on. */
  features: DialogueFeature[];
};

export const VOICES = ["温柔女生", "活力男生", "知性女生", "沉稳男生"] as const;
export const DURATION_UNITS = ["分钟", "秒"] as const;
export const WAKE_WORDS = ["Hi，Pemko", "Hey，Robot", "你好佩可"];

export const customVoiceAction: Action<VoiceConfig> = {
  title: "自定义语音",
  detailsOf: ({ voice, text }) => [voice, text],
  configIn: ([voice = "温柔女生", text = ""]) => ({ voice, text }),
};

export const dialogueAction: Action<DialogueConfig> = {
  title: "对话",
  detailsOf: ({ duration, durationUnit, voice, wakeWord, features: on }) => {
    const abilities = DIALOGUE_FEATURES.filter((feature) => on.includes(feature)).map(
      (feature) => dialogueFeatures[feature],
    );
    return [duration + durationUnit, voice, wakeWord, ...abilities].filter(Boolean);
  },
  configIn(details) {
    const [duration = "18分钟", voice = "温柔女生", wakeWord = "Hi，Pemko"] = details;
    return {
      duration: duration.replace(/(分钟|秒)$/, ""),
      durationUnit: duration.endsWith("秒") ? "秒" : "分钟",
      voice,
      wakeWord,
      features: DIALOGUE_FEATURES.filter(
        (feature) => details.length === 0 || details.includes(dialogueFeatures[feature]),
      ),
    };
  },
};
