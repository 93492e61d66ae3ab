import { Gesture, type GestureTouchEvent } from "react-native-gesture-handler";
import { type SharedValue, withSpring } from "react-native-reanimated";
import { scheduleOnRN, scheduleOnUI } from "react-native-worklets";

import { haptics } from "../haptics";
import { springBack } from "../springBack";
import { noPush, knobOffset, type PadSide, type Push, pushOf, type PadSizes } from "./push";
import type { Pad } from "./usePads";

type Touch = GestureTouchEvent["changedTouches"][number];
type Pads = Record<PadSide, Pad>;

/** No finger is on the pad. */
export const UNTOUCHED = -1;

/** Where the pads are on the screen, and what they react to. All distances are in layout pixels. */
export type PadLayout = {
  /** Whether a new touch can take a pad. */
  isOpen: boolean;
  /** Whether a longer push selects a higher gear. */
  hasGears: boolean;
  centres: Record<PadSide, { x: number; y: number }>;
  /** How far from the centre of a pad a finger may come down. */
  capture: number;
  reach: PadSizes;
};

export type PadListeners = {
  onTake: (side: PadSide, push: Push) => void;
  /** Called when the gear or the direction changes. */
  onPush: (side: PadSide, push: Push) => void;
  onRelease: (side: PadSide) => void;
};

/** In layout pixels. A shorter push has no direction. */
const NO_DIRECTION = 3;

/**
 * Follows the fingers on the two pads. This happens on the UI thread, which only changes animated values. The listeners
 * get the gear and the direction of each push. Create the gesture once, and keep it while the pads are visible: when a
 * gesture changes, Android may miss that a finger was lifted, and the robot would walk on.
 */
export function createPadTouches(pads: Pads, layout: SharedValue<PadLayout>, listeners: PadListeners) {
  const { onTake, onPush, onRelease } = listeners;

  function distanceTo(side: PadSide, { x, y }: Touch) {
    "worklet";
    const { isOpen, centres, capture } = layout.get();
    const distance = Math.hypot(x - centres[side].x, y - centres[side].y);
    return isOpen && pads[side].touch.get() === UNTOUCHED && distance <= capture ? distance : Infinity;
  }
  /** Moves the knob to the finger. */
  function follow(side: PadSide, touch: Touch) {
    "worklet";
    const pad = pads[side];
    const { hasGears, centres, reach } = layout.get();
    const offset = knobOffset(side, touch.x - centres[side].x, touch.y - centres[side].y, reach.radius);
    pad.offsetX.set(offset.x);
    pad.offsetY.set(offset.y);
    if (Math.abs(offset.x + offset.y) > NO_DIRECTION) pad.angle.set(Math.atan2(offset.y, offset.x));

    const previous = pad.push.get();
    const push = pushOf(offset, hasGears, reach);
    pad.push.set(push);
    if (push.gear !== previous.gear && push.gear > 0 && (hasGears || previous.gear === 0)) scheduleOnRN(haptics.tick);
    return { push, isNew: push.gear !== previous.gear || push.x !== previous.x || push.y !== previous.y };
  }
  function release(side: PadSide) {
    "worklet";
    const pad = pads[side];
    pad.touch.set(UNTOUCHED);
    pad.isActive.set(0);
    pad.push.set(noPush);
    pad.offsetX.set(withSpring(0, springBack));
    pad.offsetY.set(withSpring(0, springBack));
    scheduleOnRN(onRelease, side);
  }
  function lift(touches: Touch[]) {
    "worklet";
    for (const { id } of touches) {
      if (pads.left.touch.get() === id) release("left");
      else if (pads.right.touch.get() === id) release("right");
    }
  }
  function releaseBoth() {
    "worklet";
    release("left");
    release("right");
  }

  // The gesture never becomes active: an active one would keep the other fingers from pressing the buttons of the
  // remote.
  const gesture = Gesture.Manual()
    .onTouchesDown(({ changedTouches }) => {
      for (const touch of changedTouches) {
        const [left, right] = [distanceTo("left", touch), distanceTo("right", touch)];
        if (left === Infinity && right === Infinity) continue;
        const side = left <= right ? "left" : "right";
        pads[side].touch.set(touch.id);
        pads[side].isActive.set(1);
        scheduleOnRN(onTake, side, follow(side, touch).push);
      }
    })
    .onTouchesMove(({ allTouches }) => {
      for (const touch of allTouches) {
        const side = pads.left.touch.get() === touch.id ? "left" : "right";
        if (pads[side].touch.get() !== touch.id) continue;
        const { push, isNew } = follow(side, touch);
        if (isNew) scheduleOnRN(onPush, side, push);
      }
    })
    .onTouchesUp(({ changedTouches, numberOfTouches }, manager) => {
      lift(changedTouches);
      if (numberOfTouches === 0) manager.fail();
    })
    .onTouchesCancelled(({ changedTouches }) => lift(changedTouches));

  return { gesture, letGo: () => scheduleOnUI(releaseBoth) };
}
