import { useState } from "react";

import { useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import type { Media } from "@/platform/media";
import { i18n } from "@/texts";

import type { VoiceTone } from "./voiceTones";

/** Plays one clip at a time. A new clip replaces the previous one, even if the previous one is still loading. */
export function useVoicePlayer(media: Media) {
  const [playing, setPlaying] = useState<string>();
  const { run, stop } = useFlow(async (step, { voice, clip }: VoiceTone) => {
    step.atEnd(() => {
      media.pause();
      setPlaying(undefined);
    });
    try {
      await step(media.load(clip));
      const end = new Promise<void>((resolve, reject) => {
        step.atEnd(media.onEnd(resolve));
        step.atEnd(media.onFailure(reject));
      });
      setPlaying(voice);
      media.play();
      await step(end);
    } catch (error) {
      console.warn("[config] a voice cannot be heard", error);
      toastApi.error(i18n.t("config.voice.voiceTone.previewFailed"), { duration: 2_000 });
    }
  });
  return { playing, play: run, stop };
}
