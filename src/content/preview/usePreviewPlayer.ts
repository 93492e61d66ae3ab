import { useEffect, useEffectEvent, useState } from "react";
import { useStore } from "zustand";
import { useShallow } from "zustand/react/shallow";

import { useOnHidden } from "@/core/useOnHidden";
import { createMedia } from "@/platform/media";
import { onAppLeft } from "@/platform/onAppLeft";

import type { PlayerState } from "../player/createPlayer";
import { createPreview, type PreviewOptions } from "./createPreview";
import type { Video } from "./videosOf";

export type PreviewPlayerOptions = PreviewOptions & {
  autoPlay?: boolean;
  /** Called when a clip could not be played: its address may have expired. */
  onRefused?: () => void;
};

/**
 * Plays the videos of one work as one video, with its music. It pauses when another screen covers it, and when the user
 * leaves the app.
 */
export function usePreviewPlayer(work?: Video, { autoPlay = false, onRefused, ...manner }: PreviewPlayerOptions = {}) {
  const handleRefused = useEffectEvent(() => onRefused?.());
  const [player] = useState(createMedia);
  const [preview] = useState(() => createPreview(player, createMedia(), manner));
  const { time: currentTime, total: duration, ...state } = useStore(preview.store, useShallow(inTenths));

  useEffect(() => preview.setOnRefused(() => handleRefused()), [preview]);
  useEffect(() => preview.show(work, autoPlay), [preview, work, autoPlay]);
  useEffect(() => onAppLeft(preview.pausePreview), [preview]);
  useOnHidden(preview.pausePreview);
  useEffect(() => preview.release, [preview]);

  return { ...preview, ...state, player, currentTime, duration };
}

/** Views do not need to be drawn more often than ten times a second. */
const inTenths = ({ time, ...state }: PlayerState) => ({ ...state, time: Math.floor(time * 10) / 10 });
