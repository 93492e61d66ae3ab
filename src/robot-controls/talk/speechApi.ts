import { request } from "@/core/http/request";

const panel = "/base-prefix-robot-panel/api/audio-input";

/** The robot's panel takes speech from the tablet as if the robot had heard it. */
export const speechApi = {
  /**
   * Switches the robot's own microphone on or off. The user is not told if it cannot be switched on: this message would
   * replace the one about the recording.
   */
  setAudioInputMicEnabled: (enabled: boolean) => request.post(`${panel}/mic`, { enabled }, { silent: enabled }),
  uploadAudioInputChunk: (audio_b64: string) =>
    request.post(`${panel}/recording/chunk`, { sample_rate: 16_000, channels: 1, format: "pcm16le", audio_b64 }),
  /** Tells the robot that the recording is complete. */
  finishAudioInputRecording: () => request.post(`${panel}/recording/finish`),
};
export type SpeechApi = typeof speechApi;
