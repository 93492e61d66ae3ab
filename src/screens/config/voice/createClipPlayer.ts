import { createStore } from "zustand/vanilla";

import { toastApi } from "@/core/overlays/toastApi";
import type { Media } from "@/platform/media";
import { i18n } from "@/texts";

import type { VoiceTone } from "./voiceTones";

/** Plays one voice's clip at a time: the one asked for last, however late the others are loaded. */
export function createClipPlayer(media: Media) {
  const store = createStore<{ playing?: string }>(() => ({}));
  let newest = 0;

  function stop() {
    newest++;
    store.setState({ playing: undefined });
    media.pause();
  }
  function handleFailure(error: unknown) {
    console.warn("[config] a voice cannot be heard", error);
    stop();
    toastApi.error(i18n.t("config.voice.voiceTone.previewFailed"), { duration: 2_000 });
  }
  media.onEnd(stop);
  media.onFailure((error) => store.getState().playing && handleFailure(error));

  return {
    store,
    async play({ voice, clip }: VoiceTone) {
      stop();
      const turn = newest;
      try {
        await media.load(clip);
        if (turn !== newest) return;
        store.setState({ playing: voice });
        media.play();
      } catch (error) {
        if (turn === newest) handleFailure(error);
      }
    },
    stop,
    release() {
      stop();
      media.release();
    },
  };
}
