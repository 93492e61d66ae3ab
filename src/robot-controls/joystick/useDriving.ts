import { useEffect, useEffectEvent, useState } from "react";

import { useIsCovered } from "@/core/overlays/covered";
import { onAppLeft } from "@/platform/onAppLeft";
import { createTicker } from "@/platform/ticker";
import { useStops } from "../stop/stops";
import { createDriver } from "./createDriver";
import { createVelocityStream } from "./createVelocityStream";
import type { PadSide, Push } from "./push";
import type { Gear, SpeedSettings } from "./speedSettings";
import { usePads } from "./usePads";

/**
 * Drives the robot by the two pads, until the fingers are lifted, something covers them or the user turns away. From
 * the moment a stop goes out until the robot has answered it, no finger drives.
 */
export function useDriving(settings: SpeedSettings) {
  const [gears, setGears] = useState<Record<PadSide, Gear>>({ left: 0, right: 0 });
  const [stream] = useState(() => createVelocityStream(createDriver(), createTicker));
  const isStopping = useStops(({ unanswered }) => unanswered > 0);
  const isOpen = !useIsCovered() && !isStopping;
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

  // The zero command goes out at once; then the pads are told, and whatever they had still sent is ended too.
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
