import { toastApi } from "@/core/overlays/toastApi";
import type { Recorder } from "@/platform/recorder";
import { i18n } from "@/texts";

import { createSpeech } from "./createSpeech";
import type { SpeechApi } from "./speechApi";
import { downsample, getVoiceWaveBars, idleBars, TARGET_RATE } from "./samples";

/** A fifth of a second, in samples. A shorter recording contains no words. */
const SHORTEST = 3_200;

export type TalkState = { isRecording: boolean; bars: number[] };
type Outside = {
  recorder: Recorder;
  panel: SpeechApi;
  isConnected: () => boolean;
  onChange: (change: Partial<TalkState>) => void;
};
type Speech = ReturnType<typeof createSpeech>;

/**
 * Sends the user's speech to the robot while a button is pressed, with the robot's own microphone switched off. The
 * next recording begins only when that microphone is on again.
 */
export function createTalk({ recorder, panel, isConnected, onChange }: Outside) {
  let isHeld = false;
  let phase: "idle" | "recording" | "stopping" = "idle";
  let isRobotMuted = false;
  let letGo = () => {};

  async function handlePressIn() {
    if (phase === "stopping") return;
    isHeld = true;
    // If the previous press was too short, its call is still in the loop below. That loop then also records for this
    // press.
    if (phase !== "idle") return;
    while (isHeld) {
      phase = "recording";
      await recordOnce();
    }
    phase = "idle";
  }
  /** Called when the finger is lifted, or when the button disappears. */
  function handlePressOut() {
    isHeld = false;
    letGo();
  }

  async function recordOnce() {
    const speech = createSpeech(panel.uploadAudioInputChunk, (error) => {
      console.warn("[voice-floating] upload voice chunk failed", error);
      toastApi.error(i18n.t("common.voice.voiceInputUploadFailed"));
    });
    const stopRecorder = await startVoiceInput(speech);
    if (stopRecorder) {
      onChange({ isRecording: true });
      await new Promise<void>((resolve) => (isHeld ? (letGo = resolve) : resolve()));
      phase = "stopping";
      onChange({ isRecording: false, bars: idleBars });
      await endSpeech(speech, stopRecorder);
    }
    await restoreRobotMic();
  }

  /**
   * Switches the robot's microphone off, and starts the recorder. Resolves to a function that stops the recorder, or to
   * undefined if the button is no longer pressed or something has failed.
   */
  async function startVoiceInput(speech: Speech) {
    if (!isConnected()) {
      isHeld = false;
      return void toastApi.warning(i18n.t("common.components.customStatusBar.connectRobotFirst"));
    }
    try {
      if (!(await recorder.askPermission())) {
        isHeld = false;
        return void toastApi.error(i18n.t("common.voice.microphonePermissionDenied"));
      }
      if (!isHeld) return;
      // Even without an answer, the robot may have switched its microphone off.
      isRobotMuted = true;
      const reply = await panel.setAudioInputMicEnabled(false);
      console.log("[voice-floating] disable robot mic input success", reply);
      if (!isHeld) return;
      const stopRecorder = await recorder.start(TARGET_RATE, (samples, sampleRate) => {
        if (!isHeld) return;
        speech.add(downsample(samples, sampleRate));
        onChange({ bars: getVoiceWaveBars(samples) });
      });
      if (isHeld) return stopRecorder;
      stopRecorder();
    } catch (error) {
      isHeld = false;
      console.warn("[voice-floating] start voice input failed", error);
      toastApi.error(i18n.t("common.voice.voiceInputFailed"));
    }
  }

  async function endSpeech(speech: Speech, stopRecorder: () => void) {
    try {
      stopRecorder();
      const length = await speech.end();
      if (length >= SHORTEST) {
        await panel.finishAudioInputRecording();
        toastApi.success(i18n.t("common.voice.voiceInputSent"));
      } else if (length > 0) toastApi.warning(i18n.t("common.voice.voiceInputTooShort"));
    } catch (error) {
      console.warn("[voice-floating] stop voice input failed", error);
      toastApi.error(i18n.t("common.voice.voiceInputUploadFailed"));
    }
  }

  async function restoreRobotMic() {
    if (!isRobotMuted) return;
    isRobotMuted = false;
    try {
      const reply = await panel.setAudioInputMicEnabled(true);
      console.log("[voice-floating] restore robot mic input success", reply);
    } catch (error) {
      console.warn("[voice-floating] restore robot mic input failed", error);
    }
  }

  return { handlePressIn, handlePressOut };
}
