import { useEffect, useEffectEvent, useRef, useState } from "react";
import { Gesture } from "react-native-gesture-handler";
import { useAnimatedReaction, useAnimatedStyle, useFrameCallback, useSharedValue } from "react-native-reanimated";
import { scheduleOnRN } from "react-native-worklets";

import type { Player, PlayerState } from "@/content/player/createPlayer";
import { usePanAlong } from "@/core/gestures/usePanAlong";

import { CONTENT_SECONDS } from "./timelinePercent";

const INITIAL_PIXELS_PER_SECOND = 28;
const MIN_PIXELS_PER_SECOND = 12;
const MAX_PIXELS_PER_SECOND = 480;
/** If the playback reports no time for this long, the playhead stops. */
const MAX_PLAYBACK_INTERPOLATION_MS = 350;
const LONGEST_FRAME_MS = 64;

const STEPS = [2, 3, 5, 10, 15, 30, 60, 120, 300, 600];

/** The shortest time between two labels of the ruler that leaves enough space for their texts. */
function pickRulerLabelSeconds(pixelsPerSecond: number, minSpacing: number) {
  "worklet";
  return STEPS.find((step) => step * pixelsPerSecond >= minSpacing) ?? 600;
}

/** The part of the timeline that is drawn, and the time between two labels. In seconds. */
export type DrawnRange = { from: number; to: number; step: number };

/**
 * The range is larger than the visible part and changes in large steps, because each change renders the timeline again.
 */
function drawnAt(time: number, zoom: number, width: number, labelWidth: number): DrawnRange {
  "worklet";
  const half = width / 2 / zoom;
  const grid = 2 ** Math.ceil(Math.log2(half / 3));
  return {
    from: Math.max(0, Math.floor((time - half) / grid) * grid),
    to: Math.ceil((time + half) / grid) * grid,
    step: pickRulerLabelSeconds(zoom, labelWidth),
  };
}

type View = {
  playback: Player;
  duration: number;
  /** The widths of the timeline and of a label, in layout pixels. */
  width: number;
  labelWidth: number;
  onTap: (time: number, y: number, zoom: number) => void;
};

/** Moves and zooms the timeline under its fixed playhead. The UI thread does this, so that the movement is smooth. */
export function useTimelineView({ playback, duration, width, labelWidth, onTap }: View) {
  const time = useSharedValue(playback.store.getState().time);
  const playhead = width / 2;
  /** In pixels per second. */
  const zoom = useSharedValue(INITIAL_PIXELS_PER_SECOND);
  const [drawn, setDrawn] = useState(() => drawnAt(time.get(), INITIAL_PIXELS_PER_SECOND, width, labelWidth));

  const isScrubbing = useRef(false);
  /** If playback starts during a fling, the fling must not seek any more. */
  const seek = (at: number) => playback.store.getState().isPlaying || playback.seek(at);
  const pan = usePanAlong({
    time,
    secondWidth: zoom,
    end: duration,
    onBegin() {
      isScrubbing.current = true;
      playback.pause();
    },
    onMove: seek,
    onRest(at) {
      isScrubbing.current = false;
      seek(at);
    },
  });
  const zoomedFrom = useSharedValue(INITIAL_PIXELS_PER_SECOND);
  const pinch = Gesture.Pinch()
    .enabled(duration > 0)
    .onStart(() => zoomedFrom.set(zoom.get()))
    .onUpdate(({ scale }) => {
      if (!Number.isFinite(scale) || scale <= 0) return;
      zoom.set(Math.min(Math.max(zoomedFrom.get() * scale, MIN_PIXELS_PER_SECOND), MAX_PIXELS_PER_SECOND));
    });
  const tap = Gesture.Tap()
    .enabled(duration > 0)
    .maxDistance(10)
    .onEnd(({ x, y }) => scheduleOnRN(onTap, time.get() + (x - playhead) / zoom.get(), y, zoom.get()));

  useAnimatedReaction(
    () => drawnAt(time.get(), zoom.get(), width, labelWidth),
    (next, before) => {
      if (next.from !== before?.from || next.to !== before.to || next.step !== before.step)
        scheduleOnRN(setDrawn, next);
    },
  );

  /** The latest time that the playback has reported, and how many milliseconds ago that was. */
  const reportedTime = useSharedValue(0);
  const reportAge = useSharedValue(0);
  const follow = useFrameCallback(({ timeSincePreviousFrame }) => {
    const passed = Math.min(timeSincePreviousFrame ?? 0, LONGEST_FRAME_MS);
    reportAge.set(reportAge.get() + passed);
    if (reportAge.get() > MAX_PLAYBACK_INTERPOLATION_MS) return;
    // If the playback has stalled, the playhead may be ahead of it. The playhead then slows down instead of jumping
    // back.
    const isAhead = time.get() > reportedTime.get() + reportAge.get() / 1_000 + 0.05;
    const next = Math.max(time.get(), reportedTime.get()) + (passed / 1_000) * (isAhead ? 0.5 : 1);
    time.set(Math.min(next, duration));
  }, false);

  const handlePlayback = useEffectEvent((state: PlayerState, before: PlayerState) => {
    if (state.time === before.time && state.isPlaying === before.isPlaying) return;
    reportedTime.set(state.time);
    reportAge.set(0);
    if (state.isPlaying !== before.isPlaying) follow.setActive(state.isPlaying);
    // Playback that starts during a fling ends the fling.
    if (state.isPlaying && !before.isPlaying) isScrubbing.current = false;
    // While paused, and when playback starts, the playhead jumps to the reported time.
    const isAtRest = !state.isPlaying || !before.isPlaying;
    if (isAtRest && !isScrubbing.current) time.set(state.time);
  });
  useEffect(() => playback.store.subscribe((state, before) => handlePlayback(state, before)), [playback]);

  return {
    gesture: Gesture.Simultaneous(pan, pinch, tap),
    drawn,
    style: useAnimatedStyle(() => ({
      width: CONTENT_SECONDS * zoom.get(),
      transform: [{ translateX: playhead - time.get() * zoom.get() }],
    })),
  };
}
