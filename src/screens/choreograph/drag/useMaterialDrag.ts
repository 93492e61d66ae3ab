import { useEffect, useState } from "react";
import { Gesture, type GestureType } from "react-native-gesture-handler";
import { makeMutable } from "react-native-reanimated";
import { useStore } from "zustand";
import { createStore } from "zustand/vanilla";

import type { DanceItem } from "@/content/works/DanceItem";
import type { WorkItem } from "@/content/works/WorkItem";
import { holdScroll } from "@/platform/holdScroll";

import type { MusicItem } from "../tracks/track";

/** What can be laid on the tracks; `work` is what lists and previews show of it. */
export type Material = { work: WorkItem } & (
  | { kind: "music"; item: MusicItem }
  | { kind: "action"; item: DanceItem }
  | { kind: "dance"; item: DanceItem; origin: "official" | "mine" }
);

type Target = {
  /** In the window; the place reaches to its lower right corner. */
  left: number;
  top: number;
  onDrop: (material: Material) => void;
};

const LONG_PRESS_MS = 400;
/** A browser tells of the press that a lifted finger makes only afterwards. */
const ECHO_MS = 100;

function createMaterialDrag() {
  const store = createStore<{ held?: { material: Material; isOver: boolean } }>(() => ({}));
  const finger = makeMutable({ x: 0, y: 0 });
  /** One for each row: a gesture that is made anew while it goes on hears no more of its finger. */
  const gestures = new WeakMap<object, GestureType>();
  // In one object: the functions of a gesture are compiled to keep the variables that they found when it was made.
  const now = { target: undefined as Target | undefined, freeLists: () => {}, endedAt: -Infinity };
  const isOver = (x: number, y: number) => !!now.target && x >= now.target.left && y >= now.target.top;

  function letGo() {
    now.freeLists();
    store.setState({ held: undefined });
  }

  const gestureOf = (material: Material) =>
    Gesture.Pan()
      .runOnJS(true)
      .activateAfterLongPress(LONG_PRESS_MS)
      .onStart(({ absoluteX: x, absoluteY: y }) => {
        now.freeLists = holdScroll();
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
    /** For when the row goes away under the finger: its gesture goes with it, and tells nothing of that. */
    letGo,
    aimAt: (next: Target) => void (now.target = next),
    /** For the row of a piece of material. */
    gestureFor(material: Material) {
      const gesture = gestures.get(material.item) ?? gestureOf(material);
      gestures.set(material.item, gesture);
      return gesture;
    },
    /** For a press on such a row: the end of a long one is none. */
    ifPressed: (press: () => void) => () => performance.now() - now.endedAt > ECHO_MS && press(),
  };
}

/** Lets material be carried from its list to a place on the screen. */
export function useMaterialDrag(target: Target) {
  const [drag] = useState(createMaterialDrag);
  useEffect(() => drag.aimAt(target), [drag, target]);
  const held = useStore(drag.store, (state) => state.held);
  const { finger, gestureFor, ifPressed, letGo } = drag;
  return { held, finger, gestureFor, ifPressed, letGo };
}

export type MaterialDrag = ReturnType<typeof useMaterialDrag>;
