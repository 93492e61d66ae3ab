import { Fragment, useState } from "react";

import { designStyles } from "@/core/design/designStyles";
import { isLinkWanted, useRobotStore } from "@/robot-link";
import { useMoving } from "@/robot-link/linkEnd";

import { cornerStop, StopKnob, useCanStop } from "./StopKnob";
import { type StopInSight, useStopsInSight } from "./stopsInSight";

/** Lies above the whole app, including dialogs, and keeps the stops within reach. */
export function StopLayer() {
  const styles = useStyles();
  const onTop = useStopsInSight((sight) => sight.onTop);
  const needed = useNeededStop();
  /** The stop must not disappear under the finger. */
  const [held, setHeld] = useState<StopInSight>();
  const stop = held ?? needed;
  return (
    <>
      {Object.entries(onTop).map(([id, buttons]) => (
        <Fragment key={id}>{buttons}</Fragment>
      ))}
      {stop && (
        <StopKnob
          size={stop.size}
          mark={stop.mark}
          style={stop.place ? { position: "absolute", ...stop.place } : styles.corner}
          onHold={(isHeld) => setHeld(isHeld ? stop : undefined)}
        />
      )}
    </>
  );
}

const ownStop: StopInSight = { size: cornerStop };
/**
 * The stop to show above everything: that of the screen if a dialog covers it, or one in the corner if the screen has
 * none and the robot may be moving.
 */
function useNeededStop() {
  const stops = Object.values(useStopsInSight((sight) => sight.stops));
  const isMoved = useMoving((moving) => moving.isMoved);
  // During a gap in the link, the robot may go on moving. A stop is then sent as soon as the link is back.
  const isWanted = useRobotStore(({ robot }) => isLinkWanted(robot));
  const canStop = useCanStop();
  if (stops.length > 0) return stops.find(({ place }) => place);
  return isMoved && isWanted && canStop ? ownStop : undefined;
}

const useStyles = designStyles({ corner: { position: "absolute", right: 24, top: 24 } });
