import { type ReactNode, use, useEffect, useId, useRef, useState } from "react";
import { View, type ViewStyle } from "react-native";

import { CoverContext, InFrontContext } from "@/core/overlays/covered";
import { useTranslation } from "@/texts";

import { type SlideSize, SlideToConfirm } from "./SlideToConfirm";
import { useStopsInSight } from "./stopsInSight";

/** In the upper right corner of a screen. */
export const cornerStop = { width: 240, height: 48, fontSize: 16 };

type StopSliderProps = {
  size: SlideSize;
  style?: ViewStyle;
  /** The mark on the knob. */
  children: ReactNode;
  onConfirm: () => void;
  /** A finger has taken the knob, or let it go. */
  onHold?: (isHeld: boolean) => void;
};

/** A stop on a screen. `StopLayer` keeps it in reach while a dialog lies over it. */
export function StopSlider({ size, style, children, onConfirm, onHold }: StopSliderProps) {
  const { t } = useTranslation();
  const [isHeld, setIsHeld] = useState(false);
  const hold = (held: boolean) => {
    setIsHeld(held);
    onHold?.(held);
  };
  const cover = use(CoverContext);
  const isInSight = use(InFrontContext) && cover !== "screen";
  // A finger that has the knob keeps it, whatever opens meanwhile.
  const { view, place } = usePlace(cover === "dialog" && !isHeld);
  const id = useId();
  useEffect(() => {
    if (!isInSight) return;
    const stop = { size, mark: children, onConfirm, place };
    useStopsInSight.setState(({ stops }) => ({ stops: { ...stops, [id]: stop } }));
  }, [isInSight, id, size, children, onConfirm, place]);
  useEffect(() => {
    if (!isInSight) return;
    return () => useStopsInSight.setState(({ stops: { [id]: _gone, ...stops } }) => ({ stops }));
  }, [isInSight, id]);

  return (
    <View ref={view} style={style}>
      <SlideToConfirm
        size={size}
        isStop
        label={t("common.components.emergencyStopSlider.slideToStop")}
        onConfirm={onConfirm}
        onHold={hold}
      >
        {children}
      </SlideToConfirm>
    </View>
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
