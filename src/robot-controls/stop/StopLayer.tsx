import { Fragment, useState } from "react";

import { designStyles } from "@/core/design/designStyles";
import { useRobotStore } from "@/robot-link";
import { useMoving } from "@/robot-link/linkEnd";

import { cornerStop, StopKnob, useCanStop } from "./StopKnob";
import { type StopInSight, useStopsInSight } from "./stopsInSight";

/** Lies over the whole app, dialogs included, and keeps what stops the robot in reach. */
export function StopLayer() {
  const styles = useStyles();
  const onTop = useStopsInSight((sight) => sight.onTop);
  const needed = useNeededStop();
  /** It must not vanish under the finger. */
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
 * The screen's own stop where a dialog lies over that, and one in the corner where the screen has none while the app
 * moves the robot.
 */
function useNeededStop() {
  const stops = Object.values(useStopsInSight((sight) => sight.stops));
  const isMoved = useMoving((moving) => moving.isMoved);
  const isConnected = useRobotStore(({ robot }) => robot.isConnected);
  const canStop = useCanStop();
  if (stops.length > 0) return stops.find(({ place }) => place);
  return isMoved && isConnected && canStop ? ownStop : undefined;
}

const useStyles = designStyles({ corner: { position: "absolute", right: 24, top: 24 } });
