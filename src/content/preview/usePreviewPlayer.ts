import { useEffect, useEffectEvent, useState } from "react";
import { useStore } from "zustand";

import { useOnHidden } from "@/core/useOnHidden";
import { createMedia } from "@/platform/media";
import { onAppLeft } from "@/platform/onAppLeft";

import { createPreview } from "./createPreview";
import type { Film } from "./playlist";

export type PreviewOptions = {
  autoPlay?: boolean;
  /** At its end it shows its last picture, not its first one. */
  staysAtEnd?: boolean;
  /** A clip could not be played: its address may have expired. */
  onRefused?: () => void;
};

/** Plays the films of one work as one. It pauses once nobody sees it: covered by a whole screen, or with the app. */
export function usePreviewPlayer(work?: Film, { autoPlay = false, staysAtEnd, onRefused }: PreviewOptions = {}) {
  const handleRefused = useEffectEvent(() => onRefused?.());
  const [player] = useState(createMedia);
  const [preview] = useState(() => createPreview(player, { staysAtEnd }));
  const { time: currentTime, total: duration, isPlaying, isWaiting, isReady } = useStore(preview.store);

  useEffect(() => preview.watch(() => handleRefused()), [preview]);
  useEffect(() => preview.show(work, autoPlay), [preview, work, autoPlay]);
  useEffect(() => onAppLeft(preview.pausePreview), [preview]);
  useOnHidden(preview.pausePreview);
  // After all that uses it.
  useEffect(() => preview.release, [preview]);

  return { ...preview, player, currentTime, duration, isPlaying, isWaiting, isReady };
}
