import { type Body, done, type Part, refused } from "./part";

/** The settings for talking to the robot. */
export const voiceState = {
  /** Whether the robot listens for its wake word. */
  voice_enabled: true,
  /** Whether the user can give the robot several commands at a time. */
  voice_command: false,
  wake_word: "星星你好",
};

/** With fewer different syllables, the robot would not recognise its wake word reliably. */
const FEWEST_SYLLABLES = 3;

export const createVoice = ({ state, change }: Body): Part => ({
  commands: {
    request_voice_config: () => ({
      agent_response: { data: { enabled: state.voice_enabled, command: state.voice_command } },
    }),
    request_voice_enabled({ enabled }) {
      change({ voice_enabled: enabled });
      return { ...done, enabled };
    },
    request_voice_command({ enabled }) {
      change({ voice_command: enabled });
      return { ...done, enabled };
    },
    request_audio_get_wakeup_word: () => ({ ...done, word: state.wake_word }),
    request_audio_set_wakeup_word({ word, pinyin }) {
      const syllables = String(pinyin).split(" ");
      const isPinyin = syllables.every((syllable) => /^[a-z]+[0-5]$/.test(syllable));
      if (!isPinyin || syllables.length !== [...String(word)].length)
        return refused("The pinyin does not fit the word");
      if (new Set(syllables).size < FEWEST_SYLLABLES) return { result: "fail_rating" };
      change({ wake_word: word });
      return done;
    },
  },
});
