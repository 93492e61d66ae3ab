import { useEffect, useEffectEvent, useState } from "react";
import { Gesture, type GestureTouchEvent } from "react-native-gesture-handler";
import { withSpring } from "react-native-reanimated";
import { scheduleOnRN, scheduleOnUI } from "react-native-worklets";

import { DESIGN_METRICS, useDesignScale } from "@/core/design/useDesignScale";
import { useIsCovered } from "@/core/overlays/covered";
import { onAppLeft } from "@/platform/onAppLeft";
import { createTicker } from "@/platform/ticker";
import { robotApi } from "@/robot-link";

import { haptics } from "../haptics";
import { springBack } from "../springBack";
import { createVelocityStream } from "./createVelocityStream";
import {
  atRest,
  CAPTURE_RADIUS,
  GEAR_RING_RADII,
  knobOffset,
  PAD_DEAD_ZONE,
  PAD_RADIUS,
  padCentres,
  type PadSide,
  type Push,
  pushOf,
} from "./push";
import type { Gear, SpeedSettings } from "./speedSettings";
import { FREE, usePad } from "./usePad";

/** Below this many layout units a push points nowhere. */
const NO_DIRECTION = 3;

/**
 * Drives the robot by two pads. Fingers move animated values only, on the display thread; the app's own thread hears
 * when a pad is taken, changes its gear or direction, or is let go, and keeps the commands going.
 */
export function useDriving(settings: SpeedSettings) {
  const { scaledWidth, scaledHeight } = useDesignScale();
  const [height, setHeight] = useState(scaledHeight(DESIGN_METRICS.baseHeight));
  const [gears, setGears] = useState<Record<PadSide, Gear>>({ left: 0, right: 0 });
  const [stream] = useState(() => createVelocityStream(robotApi.setWalkVelocity, createTicker));
  const isCovered = useIsCovered();
  const pads = { left: usePad(), right: usePad() };

  const centreOf = (side: PadSide) => ({
    x: scaledWidth(padCentres[side].x),
    y: height - scaledHeight(DESIGN_METRICS.baseHeight - padCentres[side].y),
  });
  const centres = { left: centreOf("left"), right: centreOf("right") };
  const capture = scaledWidth(CAPTURE_RADIUS);
  const reach = {
    radius: scaledWidth(PAD_RADIUS),
    deadZone: scaledWidth(PAD_DEAD_ZONE),
    gears: [scaledWidth(GEAR_RING_RADII[0]), scaledWidth(GEAR_RING_RADII[1])] as const,
  };
  const hasGears = settings.speedMode === "gear";

  const showGear = (side: PadSide, gear: Gear) =>
    setGears((shown) => (shown[side] === gear ? shown : { ...shown, [side]: gear }));
  const handleTake = (side: PadSide, push: Push) => {
    stream.take(side, push);
    showGear(side, push.gear);
  };
  const handlePush = (side: PadSide, push: Push) => {
    stream.push(side, push);
    showGear(side, push.gear);
  };
  const handleRelease = (side: PadSide) => {
    stream.release(side);
    showGear(side, 0);
  };

  type Touch = GestureTouchEvent["changedTouches"][number];
  function distanceTo(side: PadSide, { x, y }: Touch) {
    "worklet";
    const distance = Math.hypot(x - centres[side].x, y - centres[side].y);
    return pads[side].touch.get() === FREE && distance <= capture ? distance : Infinity;
  }
  /** Puts the knob where the finger is. */
  function follow(side: PadSide, touch: Touch) {
    "worklet";
    const pad = pads[side];
    const offset = knobOffset(side, touch.x - centres[side].x, touch.y - centres[side].y, reach.radius);
    pad.offsetX.set(offset.x);
    pad.offsetY.set(offset.y);
    if (Math.abs(offset.x + offset.y) > NO_DIRECTION) pad.angle.set(Math.atan2(offset.y, offset.x));

    const last = pad.push.get();
    const push = pushOf(offset, hasGears, reach);
    pad.push.set(push);
    if (push.gear !== last.gear && push.gear > 0 && (hasGears || last.gear === 0)) scheduleOnRN(haptics.tick);
    return { push, isNew: push.gear !== last.gear || push.x !== last.x || push.y !== last.y };
  }
  function release(side: PadSide) {
    "worklet";
    const pad = pads[side];
    pad.touch.set(FREE);
    pad.isActive.set(0);
    pad.push.set(atRest);
    pad.offsetX.set(withSpring(0, springBack));
    pad.offsetY.set(withSpring(0, springBack));
    scheduleOnRN(handleRelease, side);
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

  // It never becomes active: an active gesture would take the buttons of the remote from the other fingers.
  const gesture = Gesture.Manual()
    .onTouchesDown(({ changedTouches }) => {
      for (const touch of changedTouches) {
        const [left, right] = [distanceTo("left", touch), distanceTo("right", touch)];
        if (left === Infinity && right === Infinity) continue;
        const side = left <= right ? "left" : "right";
        pads[side].touch.set(touch.id);
        pads[side].isActive.set(1);
        scheduleOnRN(handleTake, side, follow(side, touch).push);
      }
    })
    .onTouchesMove(({ allTouches }) => {
      for (const touch of allTouches) {
        const side = pads.left.touch.get() === touch.id ? "left" : "right";
        if (pads[side].touch.get() !== touch.id) continue;
        const { push, isNew } = follow(side, touch);
        if (isNew) scheduleOnRN(handlePush, side, push);
      }
    })
    .onTouchesUp(({ changedTouches, numberOfTouches }, manager) => {
      lift(changedTouches);
      if (numberOfTouches === 0) manager.fail();
    })
    .onTouchesCancelled(({ changedTouches }) => lift(changedTouches));

  useEffect(() => stream.setSettings(settings), [stream, settings]);

  // The zero command goes out at once; then the pads are told, and whatever they had still sent is ended too.
  const letGo = useEffectEvent(() => {
    stream.releaseAll();
    scheduleOnUI(releaseBoth);
  });
  useEffect(() => onAppLeft(letGo), []);
  useEffect(() => {
    if (isCovered) return;
    stream.open();
    return () => {
      stream.close();
      letGo();
    };
  }, [isCovered, stream]);

  return { gesture, pads, gears, setHeight };
}
