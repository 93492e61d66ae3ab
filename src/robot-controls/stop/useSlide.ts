import { Gesture, type GestureTouchEvent } from "react-native-gesture-handler";
import { useSharedValue, withSpring } from "react-native-reanimated";
import { scheduleOnRN } from "react-native-worklets";

import { useSliderState } from "@/core/sliding";

import { haptics } from "../haptics";
import { springBack } from "../springBack";

type Touch = GestureTouchEvent["changedTouches"][number];

/** The tablet vibrates this many times while the knob is dragged from one end to the other. */
const TICKS = 8;
/** No finger is on the knob. */
const NONE = -1;

type SlideListeners = { onConfirm: () => void; onHold?: (isHeld: boolean) => void };

/** Moves a knob with one finger from 0 to `end`, on the UI thread. Releasing the knob at the end calls `onConfirm`. */
export function useSlide(end: number, { onConfirm, onHold = () => {} }: SlideListeners) {
  const finger = useSharedValue(NONE);
  const touchDown = useSharedValue(0);
  const offset = useSharedValue(0);
  const latestTick = useSharedValue(0);

  const confirm = () => {
    haptics.confirm();
    onConfirm();
  };
  const hold = (isHeld: boolean) => {
    useSliderState.setState({ isHeld });
    onHold(isHeld);
  };
  /** Moves the knob to its finger. Returns false if that finger is not among the touches. */
  function follow(touches: Touch[]) {
    "worklet";
    const touch = touches.find(({ id }) => id === finger.get());
    if (!touch) return false;
    const travel = Math.min(Math.max(touch.absoluteX - touchDown.get(), 0), end);
    offset.set(travel);
    const tick = Math.floor((travel * TICKS) / end);
    if (tick === latestTick.get() || tick === 0) return true;
    latestTick.set(tick);
    scheduleOnRN(haptics.tick);
    return true;
  }
  /** The place where the finger is lifted counts: a browser may not report the final move. */
  function release({ changedTouches }: GestureTouchEvent) {
    "worklet";
    if (!follow(changedTouches)) return;
    finger.set(NONE);
    if (offset.get() >= end - 1) scheduleOnRN(confirm);
    scheduleOnRN(hold, false);
    offset.set(withSpring(0, springBack));
    latestTick.set(0);
  }
  const slide = Gesture.Pan()
    .minDistance(0)
    .onTouchesDown(({ changedTouches: [touch], numberOfTouches }) => {
      // A second finger changes nothing. A single one always takes the knob, even if the end of an earlier touch was
      // not reported.
      if (!touch || (numberOfTouches > 1 && finger.get() !== NONE)) return;
      finger.set(touch.id);
      touchDown.set(touch.absoluteX);
      offset.set(0);
      scheduleOnRN(hold, true);
    })
    .onTouchesMove(({ allTouches }) => void follow(allTouches))
    .onTouchesUp(release)
    .onTouchesCancelled(release);

  return { slide, offset };
}
