import { type ReactNode, use, useEffect, useId, useRef, useState } from "react";
import { View, type ViewStyle } from "react-native";

import { CoverContext, InFrontContext } from "@/core/overlays/covered";

import type { SlideSize } from "./SlideToConfirm";
import { StopKnob, useCanStop } from "./StopKnob";
import { useStopsInSight } from "./stopsInSight";

type EmergencyStopSliderProps = {
  size?: SlideSize;
  /** Its place on the screen. */
  style?: ViewStyle;
  /** Another one on its knob. */
  mark?: ReactNode;
  /** A finger has taken the knob, or let it go. */
  onHold?: (isHeld: boolean) => void;
};

const fullSize = { width: 280, height: 60, fontSize: 20 };

/**
 * Stops the robot at once. Away while the robot reports that it is stopped. `StopLayer` keeps it in reach while a dialog
 * lies over it.
 */
export function EmergencyStopSlider({ size = fullSize, style, mark, onHold }: EmergencyStopSliderProps) {
  const [isHeld, setIsHeld] = useState(false);
  const hold = (held: boolean) => {
    setIsHeld(held);
    onHold?.(held);
  };
  const isThere = useCanStop() || isHeld;
  const cover = use(CoverContext);
  const isInSight = use(InFrontContext) && cover !== "screen" && isThere;
  // A finger that has the knob keeps it, whatever opens meanwhile.
  const { view, place } = usePlace(cover === "dialog" && isThere && !isHeld);
  const id = useId();
  useEffect(() => {
    if (!isInSight) return;
    useStopsInSight.setState(({ stops }) => ({ stops: { ...stops, [id]: { size, mark, place } } }));
    return () => useStopsInSight.setState(({ stops: { [id]: _gone, ...stops } }) => ({ stops }));
  }, [isInSight, id, size, mark, place]);

  return (
    isThere && (
      <View ref={view} style={style}>
        <StopKnob size={size} mark={mark} onHold={hold} />
      </View>
    )
  );
}

/** Where a view lies in the window, as long as that is asked. */
function usePlace(isAsked: boolean) {
  const view = useRef<View>(null);
  const [place, setPlace] = useState<{ left: number; top: number }>();
  useEffect(() => {
    if (!isAsked) return;
    let isCurrent = true;
    view.current?.measureInWindow((left, top) => isCurrent && setPlace({ left, top }));
    return () => {
      isCurrent = false;
      setPlace(undefined);
    };
  }, [isAsked]);
  return { view, place };
}
