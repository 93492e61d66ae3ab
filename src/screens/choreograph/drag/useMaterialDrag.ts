import { useEffect, useState } from "react";
import { Gesture, type GestureType } from "react-native-gesture-handler";
import { makeMutable } from "react-native-reanimated";
import { useStore } from "zustand";
import { createStore } from "zustand/vanilla";

import type { DanceItem } from "@/content/works/DanceItem";
import type { WorkItem } from "@/content/works/WorkItem";
import { blockScroll } from "@/platform/blockScroll";

import type { MusicItem } from "../tracks/track";

/** A song, action or dance that can be added to the tracks. Lists and previews show its `work`. */
export type Material = { work: WorkItem } & (
  | { kind: "music"; item: MusicItem }
  | { kind: "action"; item: DanceItem }
  | { kind: "dance"; item: DanceItem; origin: "official" | "mine" }
);

type Target = {
  /** The top left corner in the window. The target extends to the bottom right corner of the window. */
  left: number;
  top: number;
  onDrop: (material: Material) => void;
};

const LONG_PRESS_MS = 400;
/** In milliseconds. A browser reports a press right after a drag, so presses are ignored for this long. */
const ECHO_MS = 100;

function createMaterialDrag() {
  const store = createStore<{ held?: { material: Material; isOver: boolean } }>(() => ({}));
  const finger = makeMutable({ x: 0, y: 0 });
  /** One gesture for each row, by its item. If the gesture was created again during a drag, the drag would stop. */
  const gestures = new WeakMap<object, GestureType>();
  // These values are in an object, because a gesture's functions keep the values that variables had at its creation.
  const now = { target: undefined as Target | undefined, freeLists: () => {}, endedAt: -Infinity };
  const isOver = (x: number, y: number) => !!now.target && x >= now.target.left && y >= now.target.top;

  function letGo() {
    now.freeLists();
    store.setState({ held: undefined });
  }

  const createGesture = (material: Material) =>
    Gesture.Pan()
      .runOnJS(true)
      .activateAfterLongPress(LONG_PRESS_MS)
      .onStart(({ absoluteX: x, absoluteY: y }) => {
        now.freeLists = blockScroll();
        finger.set({ x, y });
        store.setState({ held: { material, isOver: isOver(x, y) } });
      })
      .onUpdate(({ absoluteX: x, absoluteY: y }) => {
        finger.set({ x, y });
        if (store.getState().held?.isOver !== isOver(x, y))
          store.setState({ held: { material, isOver: isOver(x, y) } });
      })
      .onEnd(({ absoluteX: x, absoluteY: y }, isDone) => {
        now.endedAt = performance.now();
        if (isDone && isOver(x, y)) now.target?.onDrop(material);
      })
      .onFinalize(letGo);

  return {
    store,
    finger,
    /** Call this when a row disappears during a drag: its gesture then ends without a report. */
    letGo,
    aimAt: (next: Target) => void (now.target = next),
    gestureFor(material: Material) {
      const gesture = gestures.get(material.item) ?? createGesture(material);
      gestures.set(material.item, gesture);
      return gesture;
    },
    /** Wraps the press handler of a row with material: the end of a drag does not count as a press. */
    ifPressed: (press: () => void) => () => performance.now() - now.endedAt > ECHO_MS && press(),
  };
}

/** Lets the user drag material from a list to a target on the screen. */
export function useMaterialDrag(target: Target) {
  const [drag] = useState(createMaterialDrag);
  useEffect(() => drag.aimAt(target), [drag, target]);
  const held = useStore(drag.store, (state) => state.held);
  const { finger, gestureFor, ifPressed, letGo } = drag;
  return { held, finger, gestureFor, ifPressed, letGo };
}

export type MaterialDrag = ReturnType<typeof useMaterialDrag>;
