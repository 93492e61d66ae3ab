import { useEffect, useEffectEvent, useState } from "react";

import { useIsCovered } from "@/core/overlays/covered";
import { onAppLeft } from "@/platform/onAppLeft";
import { isLimp, useRobotStore } from "@/robot-link";

import { useStops } from "../stop/stops";
import { createVelocityStream } from "./createVelocityStream";
import type { PadSide, Push } from "./push";
import type { Gear, SpeedSettings } from "./speedSettings";
import { usePads } from "./usePads";

/**
 * Drives the robot with the two pads, until the fingers are lifted, something covers the pads, or the user leaves. The
 * pads have no effect while the robot is limp, or while a stop is unanswered.
 */
export function useDriving(settings: SpeedSettings) {
  const [gears, setGears] = useState<Record<PadSide, Gear>>({ left: 0, right: 0 });
  const [stream] = useState(() => createVelocityStream());
  const isStopping = useStops(({ unanswered }) => unanswered > 0);
  // If a finger rests on a pad when somebody makes a limp robot stand up, the robot must not set off. It follows the
  // pads again after the next touch.
  const isRobotLimp = useRobotStore(({ robot }) => isLimp(robot));
  const isOpen = !useIsCovered() && !isStopping && !isRobotLimp;
  useEffect(() => stream.setSettings(settings), [stream, settings]);

  const showGear = (side: PadSide, gear: Gear) =>
    setGears((shown) => (shown[side] === gear ? shown : { ...shown, [side]: gear }));
  const { letGo, ...touches } = usePads(
    { isOpen, hasGears: settings.speedMode === "gear" },
    {
      onTake(side: PadSide, push: Push) {
        stream.take(side, push);
        showGear(side, push.gear);
      },
      onPush(side: PadSide, push: Push) {
        stream.push(side, push);
        showGear(side, push.gear);
      },
      onRelease(side: PadSide) {
        stream.release(side);
        showGear(side, 0);
      },
    },
  );

  // `releaseAll` sends a velocity of 0 at once. `letGo` releases the pads on the UI thread a moment later, and ends a
  // push that was reported in between.
  const stop = useEffectEvent(() => {
    stream.releaseAll();
    letGo();
  });
  useEffect(() => onAppLeft(stop), []);
  useEffect(() => {
    if (!isOpen) return;
    stream.open();
    return () => {
      stream.close();
      stop();
    };
  }, [isOpen, stream]);

  return { ...touches, gears };
}
