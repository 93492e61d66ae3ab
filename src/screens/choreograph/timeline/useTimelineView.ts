import { useEffect, useEffectEvent, useRef, useState } from "react";
import { Gesture } from "react-native-gesture-handler";
import { useAnimatedReaction, useAnimatedStyle, useFrameCallback, useSharedValue } from "react-native-reanimated";
import { scheduleOnRN } from "react-native-worklets";

import { usePanAlong } from "@/core/gestures/usePanAlong";

import type { Playback, PlaybackState } from "../playback/createPlayback";

const FIRST_ZOOM = 28;
const MIN_PIXELS_PER_SECOND = 12;
const MAX_PIXELS_PER_SECOND = 480;
/** Without news of the playback for so long, the playhead waits for it. */
const MAX_PLAYBACK_INTERPOLATION_MS = 350;
const LONGEST_FRAME_MS = 64;

const STEPS = [2, 3, 5, 10, 15, 30, 60, 120, 300, 600];

/** How many seconds apart the labels stand, so that they have room. */
function pickRulerLabelSeconds(pixelsPerSecond: number, minSpacing: number) {
  "worklet";
  return STEPS.find((step) => step * pixelsPerSecond >= minSpacing) ?? 600;
}

/** The stretch that is drawn, in seconds, and how many lie between two labels. */
export type Drawn = { from: number; to: number; step: number };

/** More than what can be seen, in steps: so it changes seldom. */
function drawnAt(time: number, zoom: number, width: number, labelWidth: number): Drawn {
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
  playback: Playback;
  duration: number;
  /** Of the timeline and of a label, in layout pixels. */
  width: number;
  labelWidth: number;
  onTap: (time: number, y: number, zoom: number) => void;
};

/** The timeline under its fixed playhead. Fingers and playback move and stretch it on the display thread. */
export function useTimelineView({ playback, duration, width, labelWidth, onTap }: View) {
  const time = useSharedValue(playback.store.getState().time);
  const zoom = useSharedValue(FIRST_ZOOM);
  const [drawn, setDrawn] = useState(() => drawnAt(time.get(), FIRST_ZOOM, width, labelWidth));

  const isScrubbing = useRef(false);
  /** A fling that has given way to the playback seeks nothing any more. */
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
  const zoomedFrom = useSharedValue(FIRST_ZOOM);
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
    .onEnd(({ x, y }) => scheduleOnRN(onTap, time.get() + (x - width / 2) / zoom.get(), y, zoom.get()));

  useAnimatedReaction(
    () => drawnAt(time.get(), zoom.get(), width, labelWidth),
    (next, last) => {
      if (next.from !== last?.from || next.to !== last.to || next.step !== last.step) scheduleOnRN(setDrawn, next);
    },
  );

  /** What the playback has told last, and how long ago. */
  const told = useSharedValue(0);
  const age = useSharedValue(0);
  const follow = useFrameCallback(({ timeSincePreviousFrame }) => {
    const passed = Math.min(timeSincePreviousFrame ?? 0, LONGEST_FRAME_MS);
    age.set(age.get() + passed);
    if (age.get() > MAX_PLAYBACK_INTERPOLATION_MS) return;
    // Ahead of the playback after a wait, it lets that catch up instead of running back.
    const isAhead = time.get() > told.get() + age.get() / 1_000 + 0.05;
    const next = Math.max(time.get(), told.get()) + (passed / 1_000) * (isAhead ? 0.5 : 1);
    time.set(Math.min(next, duration));
  }, false);

  const heed = useEffectEvent((state: PlaybackState, before: PlaybackState) => {
    told.set(state.time);
    age.set(0);
    if (state.isPlaying !== before.isPlaying) follow.setActive(state.isPlaying);
    // A fling gives way to a press on play, wherever that begins.
    if (state.isPlaying && !before.isPlaying) isScrubbing.current = false;
    // A restart is no running back.
    const isAtRest = !state.isPlaying || !before.isPlaying;
    if (isAtRest && !isScrubbing.current) time.set(state.time);
  });
  useEffect(() => playback.store.subscribe((state, before) => heed(state, before)), [playback]);

  return {
    gesture: Gesture.Simultaneous(pan, pinch, tap),
    drawn,
    /** A hundredth of it is a second: what lies in it takes its place and width in percent. */
    style: useAnimatedStyle(() => ({
      width: 100 * zoom.get(),
      transform: [{ translateX: width / 2 - time.get() * zoom.get() }],
    })),
  };
}
