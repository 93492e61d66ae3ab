import { type ReactNode, use, useId, useLayoutEffect, useRef, useState } from "react";
import { View, type ViewStyle } from "react-native";

import { CoverContext, InFrontContext } from "@/core/overlays/covered";

import type { SlideSize } from "./SlideToConfirm";
import { BareStopSlider, useIsStopUseful } from "./BareStopSlider";
import { useVisibleSliders } from "./visibleSliders";

type EmergencyStopSliderProps = {
  size?: SlideSize;
  style?: ViewStyle;
  /** Replaces the icon on the knob. */
  mark?: ReactNode;
  onHold?: (isHeld: boolean) => void;
};

const fullSize = { width: 280, height: 60, fontSize: 20 };

/**
 * Stops the robot at once. The slider is visible as long as `useIsStopUseful` returns true. While a dialog covers the
 * slider, `StopSliderLayer` shows a copy above the dialog.
 */
export function EmergencyStopSlider({ size = fullSize, style, mark, onHold }: EmergencyStopSliderProps) {
  const [isHeld, setIsHeld] = useState(false);
  const hold = (held: boolean) => {
    setIsHeld(held);
    onHold?.(held);
  };
  const isThere = useIsStopUseful() || isHeld;
  const cover = use(CoverContext);
  const isInSight = use(InFrontContext) && cover !== "screen" && isThere;
  // While a finger is on the knob, no copy replaces this slider, even if a dialog opens.
  const isBelow = cover === "dialog" && !isHeld;
  const view = useRef<View>(null);
  const id = useId();
  // A layout effect: otherwise a dialog would cover the stop slider for one frame.
  useLayoutEffect(() => {
    if (!isInSight) return;
    const { left, top } = view.current!.getBoundingClientRect();
    const slider = { size, mark, place: isBelow ? { left, top } : undefined };
    useVisibleSliders.setState(({ sliders }) => ({ sliders: { ...sliders, [id]: slider } }));
    return () => useVisibleSliders.setState(({ sliders: { [id]: _gone, ...sliders } }) => ({ sliders }));
  }, [isInSight, isBelow, id, size, mark]);

  return (
    isThere && (
      <View ref={view} style={style}>
        <BareStopSlider size={size} mark={mark} onHold={hold} />
      </View>
    )
  );
}
