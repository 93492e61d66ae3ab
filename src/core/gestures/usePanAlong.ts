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
  /** The second that stands under the fixed mark. */
  time: SharedValue<number>;
  /** How wide a second is, in layout pixels. */
  secondWidth: SharedValue<number>;
  /** The last second that can be reached. */
  end: number;
  /** Comes to rest on whole seconds only. */
  snaps?: boolean;
  disabled?: boolean;
  onBegin?: () => void;
  /** While the track moves by hand, or glides on from there. */
  onMove?: (time: number) => void;
  onRest?: (time: number) => void;
};

/** In milliseconds: a film can't be sought more often. */
const MOVE_INTERVAL = 50;
/** Pixels a second; slower ones have let go. */
const FLING = 60;
/** In milliseconds: a finger that has rested for so long throws nothing, though browsers still tell its last speed. */
const RESTED = 60;
/** How far a fling leads a track that snaps, in seconds of its speed. */
const REACH = 0.15;

function clamp(time: number, end: number) {
  "worklet";
  return Math.min(Math.max(time, 0), end);
}
function clock() {
  "worklet";
  return performance.now();
}

/** One finger moves a track of time under its mark, on the display thread. A fling glides on; the next touch holds it. */
export function usePanAlong({ time, secondWidth, end, snaps = false, disabled = false, ...tell }: Track) {
  const { onBegin, onMove, onRest } = tell;
  const from = useSharedValue(0);
  const isMoving = useSharedValue(false);
  const movedAt = useSharedValue(0);
  const toldAt = useSharedValue(0);

  function rest() {
    "worklet";
    if (!isMoving.get()) return;
    isMoving.set(false);
    if (onRest) scheduleOnRN(onRest, time.get());
  }
  function glide(velocity: number) {
    "worklet";
    if (snaps)
      return time.set(withTiming(clamp(Math.round(time.get() + velocity * REACH), end), { duration: 250 }, rest));
    if (Math.abs(velocity * secondWidth.get()) < FLING) return rest();
    time.set(withDecay({ velocity, deceleration: 0.997, clamp: [0, end] }, rest));
  }

  useAnimatedReaction(
    () => time.get(),
    (now, before) => {
      if (!onMove || !isMoving.get() || now === before || clock() - toldAt.get() < MOVE_INTERVAL) return;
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
      // A touch that has only held the track may leave it between two seconds.
      if (snaps && time.get() % 1 !== 0) isMoving.set(true);
      const isThrown = isDone && clock() - movedAt.get() < RESTED;
      if (isMoving.get()) glide(isThrown ? -velocityX / secondWidth.get() : 0);
    });
}
