import { Fragment, useState } from "react";

import { designStyles } from "@/core/design/designStyles";
import { isLinkWanted, useRobotStore } from "@/robot-link";
import { useMoving } from "@/robot-link/linkEnd";

import { cornerSize, BareStopSlider, useIsStopUseful } from "./BareStopSlider";
import { type VisibleSlider, useVisibleSliders } from "./visibleSliders";

/** Lies above the whole app, including dialogs, and keeps the stop sliders within reach. */
export function StopSliderLayer() {
  const styles = useStyles();
  const onTop = useVisibleSliders((sight) => sight.onTop);
  const needed = useNeededSlider();
  /** The stop slider must not disappear under the finger. */
  const [held, setHeld] = useState<VisibleSlider>();
  const slider = held ?? needed;
  return (
    <>
      {Object.entries(onTop).map(([id, buttons]) => (
        <Fragment key={id}>{buttons}</Fragment>
      ))}
      {slider && (
        <BareStopSlider
          size={slider.size}
          mark={slider.mark}
          style={slider.place ? { position: "absolute", ...slider.place } : styles.corner}
          onHold={(isHeld) => setHeld(isHeld ? slider : undefined)}
        />
      )}
    </>
  );
}

const ownSlider: VisibleSlider = { size: cornerSize };
/**
 * The stop slider to show above everything: that of the screen if a dialog covers it, or one in the corner if the
 * screen has none and the robot may be moving.
 */
function useNeededSlider() {
  const sliders = Object.values(useVisibleSliders((sight) => sight.sliders));
  const isMoving = useMoving((moving) => moving.isMoving);
  // During a gap in the link, the robot may go on moving. A stop is then sent as soon as the link is back.
  const isWanted = useRobotStore(({ robot }) => isLinkWanted(robot));
  const canStop = useIsStopUseful();
  if (sliders.length > 0) return sliders.find(({ place }) => place);
  return isMoving && isWanted && canStop ? ownSlider : undefined;
}

const useStyles = designStyles({ corner: { position: "absolute", right: 24, top: 24 } });
