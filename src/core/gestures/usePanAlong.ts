import { Gesture } from "react-native-gesture-handler";
import {
  cancelAnimation,
  type SharedValue,
  useAnimatedReaction,
  useSharedValue,
  withDecay,
  withTiming,
} from "react-native-reanimated";
import { scheduleOnRN } from "react-native-worklets";

type Track = {
  /** In seconds: the time under the fixed marker. */
  time: SharedValue<number>;
  /** Width of a second, in layout pixels. */
  secondWidth: SharedValue<number>;
  /** In seconds: the track cannot be moved past this time. */
  end: number;
  /** The track comes to rest on whole seconds only. */
  snaps?: boolean;
  disabled?: boolean;
  onBegin?: () => void;
  /** Called while the track is dragged, and while it still glides. */
  onMove?: (time: number) => void;
  onRest?: (time: number) => void;
};

/** The shortest time between two calls of `onMove`. A video cannot seek more often than this. */
const MOVE_INTERVAL_MS = 50;
/** In pixels per second. A slower release is not a fling. */
const FLING_SPEED = 60;
/** A finger that has rested for this long does not fling the track, though browsers still report its previous speed. */
const RESTED_MS = 60;
/** A fling moves a snapping track as far as it would go in this time, if it kept its speed. */
const FLING_SECONDS = 0.15;

function clamp(time: number, end: number) {
  "worklet";
  return Math.min(Math.max(time, 0), end);
}
function clock() {
  "worklet";
  return performance.now();
}

/** Pans a time track under its marker, on the UI thread. After a fling, the track glides on. A touch stops it. */
export function usePanAlong({
  time,
  secondWidth,
  end,
  snaps = false,
  disabled = false,
  onBegin,
  onMove,
  onRest,
}: Track) {
  const from = useSharedValue(0);
  const isMoving = useSharedValue(false);
  const movedAt = useSharedValue(0);
  const toldAt = useSharedValue(0);

  /** Called when the track has stopped, or when a new touch stops it. */
  function rest() {
    "worklet";
    if (!isMoving.get()) return;
    isMoving.set(false);
    if (onRest) scheduleOnRN(onRest, time.get());
  }
  function glide(velocity: number) {
    "worklet";
    if (snaps) {
      const second = Math.round(time.get() + velocity * FLING_SECONDS);
      return time.set(withTiming(clamp(second, end), { duration: 250 }, rest));
    }
    if (Math.abs(velocity * secondWidth.get()) < FLING_SPEED) return rest();
    time.set(withDecay({ velocity, deceleration: 0.997, clamp: [0, end] }, rest));
  }

  useAnimatedReaction(
    () => time.get(),
    (now, before) => {
      if (!onMove || !isMoving.get() || now === before || clock() - toldAt.get() < MOVE_INTERVAL_MS) return;
      toldAt.set(clock());
      scheduleOnRN(onMove, now);
    },
  );

  return Gesture.Pan()
    .enabled(!disabled && end > 0)
    .maxPointers(1)
    .onBegin(() => cancelAnimation(time))
    .onStart(() => {
      from.set(time.get());
      isMoving.set(true);
      if (onBegin) scheduleOnRN(onBegin);
    })
    .onUpdate(({ translationX }) => {
      movedAt.set(clock());
      time.set(clamp(from.get() - translationX / secondWidth.get(), end));
    })
    .onFinalize(({ velocityX }, isDone) => {
      // A touch that only stops a gliding track may leave it between two full seconds. The track then snaps.
      if (snaps && time.get() % 1 !== 0) isMoving.set(true);
      const isThrown = isDone && clock() - movedAt.get() < RESTED_MS;
      if (isMoving.get()) glide(isThrown ? -velocityX / secondWidth.get() : 0);
    });
}
