import { View } from "react-native";
import Animated, { useAnimatedStyle } from "react-native-reanimated";
import Svg, { Circle, Defs, RadialGradient, Stop } from "react-native-svg";

import heldKnob from "@/assets/robot-controls/knob-held.webp";
import restingKnob from "@/assets/robot-controls/knob-resting.webp";
import { centered, designStyles } from "@/core/design/designStyles";
import { DESIGN_METRICS, useDesignScale } from "@/core/design/useDesignScale";

import { padSizeOf } from "./padDrawing";
import { PadFace } from "./PadFace";
import { PadGlow } from "./PadGlow";
import { padCentres, type PadSide } from "./push";
import type { Gear } from "./speedSettings";
import type { Pad } from "./usePads";

type JoystickPadProps = { side: PadSide; threeGear: boolean; gear: Gear; pad: Pad };

/** Draws a pad. Its touches are taken by a surface that covers the whole remote. */
export function JoystickPad({ side, threeGear, gear, pad }: JoystickPadProps) {
  const styles = useStyles();
  const { scaledWidth, scaledHeight } = useDesignScale();
  const { x, y } = padCentres[side];
  const size = scaledWidth(padSizeOf(threeGear));
  const place = {
    width: size,
    height: size,
    left: scaledWidth(x) - size / 2,
    bottom: scaledHeight(DESIGN_METRICS.baseHeight - y) - size / 2,
  };
  const { offsetX, offsetY, angle, isActive } = pad;

  const glow = useAnimatedStyle(() => ({
    opacity: isActive.get(),
    transform: [{ rotate: `${(angle.get() * 180) / Math.PI + 90}deg` }],
  }));
  const knob = useAnimatedStyle(() => ({
    transform: [{ translateX: offsetX.get() }, { translateY: offsetY.get() }],
  }));
  const resting = useAnimatedStyle(() => ({ opacity: 1 - isActive.get() }));
  const held = useAnimatedStyle(() => ({ opacity: isActive.get() }));

  return (
    <View style={[styles.pad, place]} pointerEvents="none">
      <PadFace side={side} threeGear={threeGear} size={size} />
      <Animated.View style={[styles.glow, glow]}>
        <PadGlow side={side} gear={threeGear ? gear : undefined} size={size} />
      </Animated.View>
      <Animated.View style={[styles.knob, knob]}>
        <KnobShadow side={side} size={scaledWidth(114)} />
        <Animated.Image style={[styles.cap, resting]} source={restingKnob} />
        <Animated.Image style={[styles.cap, held]} source={heldKnob} />
      </Animated.View>
    </View>
  );
}

function KnobShadow({ side, size }: { side: PadSide; size: number }) {
  const id = `joystick-shadow-${side}`;
  return (
    <Svg width={size} height={size} viewBox="-57 -57 114 114">
      <Defs>
        <RadialGradient id={id}>
          <Stop offset={0.5} stopColor="#04050A" stopOpacity={0.7} />
          <Stop offset={1} stopColor="#04050A" stopOpacity={0} />
        </RadialGradient>
      </Defs>
      <Circle cy={7} r={50} fill={`url(#${id})`} />
    </Svg>
  );
}

const useStyles = designStyles({
  pad: { ...centered, position: "absolute" },
  glow: { position: "absolute" },
  knob: { ...centered, position: "absolute", square: 114 },
  cap: { position: "absolute", square: 75.8 },
});
