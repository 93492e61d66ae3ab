import { useEffect, useEffectEvent, useState } from "react";
import { useStore } from "zustand";

import { useOnHidden } from "@/core/useOnHidden";
import { createMedia } from "@/platform/media";
import { onAppLeft } from "@/platform/onAppLeft";

import { createPreview, type PlayerOptions } from "./createPreview";
import type { Film } from "./buildPlaylist";

export type PreviewOptions = PlayerOptions & {
  autoPlay?: boolean;
  /** Called when a clip could not be played: its address may have expired. */
  onRefused?: () => void;
};

/**
 * Plays the films of one work as one film. It pauses when another screen covers it, and when the user leaves the app.
 */
export function usePreviewPlayer(work?: Film, { autoPlay = false, onRefused, ...manner }: PreviewOptions = {}) {
  const handleRefused = useEffectEvent(() => onRefused?.());
  const [player] = useState(createMedia);
  const [preview] = useState(() => createPreview(player, manner));
  const { time: currentTime, total: duration, isPlaying, isWaiting, isReady } = useStore(preview.store);

  useEffect(() => preview.watch(() => handleRefused()), [preview]);
  useEffect(() => preview.show(work, autoPlay), [preview, work, autoPlay]);
  useEffect(() => onAppLeft(preview.pausePreview), [preview]);
  useOnHidden(preview.pausePreview);
  // The last effect, because the clean-ups of the others still use the player.
  useEffect(() => preview.release, [preview]);

  return { ...preview, player, currentTime, duration, isPlaying, isWaiting, isReady };
}
