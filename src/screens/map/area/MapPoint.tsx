import { StyleSheet, Text, View } from "react-native";
import Animated, { type CSSAnimationKeyframes, useReducedMotion } from "react-native-reanimated";
import Svg, { Circle, Path } from "react-native-svg";

import { colors } from "@/core/design/colors";
import { centered, designStyles } from "@/core/design/designStyles";
import { useDesignScale } from "@/core/design/useDesignScale";

type MapPointProps = {
  /** The position of the centre of the disc, in layout pixels. */
  position: { x: number; y: number };
  /** The direction of the arrow, in degrees clockwise from the top. */
  rotate: number;
  /** Without a label, the disc has a dot. */
  label?: string;
  color?: string;
  /** Whether this is the marker of the robot, which pulses. */
  isLive?: boolean;
};

/** This dark colour makes the markers stand out from the light floor. */
const INK = "#0A0B0F8C";
/** The size of a marker in design pixels, including its halo. */
const SIDE = 80;
const arrow = "M0 -22.4L5 -12.4H-5Z";

const swell: CSSAnimationKeyframes = {
  from: { transform: [{ scale: 0.65 }], opacity: 1 },
  to: { transform: [{ scale: 1 }], opacity: 0 },
};

/** Marks a place on a map. Only the arrow rotates, so that the disc stays in place and the label upright. */
export function MapPoint({ position, rotate, label, color = colors.stop, isLive = false }: MapPointProps) {
  const styles = useStyles();
  const side = useDesignScale({ round: false }).scaledWidth(SIDE);
  const isStill = useReducedMotion();
  const pulse = { animationName: swell, animationDuration: 1600, animationIterationCount: "infinite" } as const;
  const place = { left: position.x - side / 2, top: position.y - side / 2, width: side, height: side };
  const drawing = { width: side, height: side, viewBox: `${-SIDE / 2} ${-SIDE / 2} ${SIDE} ${SIDE}` };
  return (
    <View style={[styles.place, place]}>
      {isLive && (
        <Animated.View style={[StyleSheet.absoluteFill, !isStill && pulse]}>
          <Svg {...drawing}>
            <Circle r={40} fill={color} fillOpacity={0.12} />
          </Svg>
        </Animated.View>
      )}
      <Svg {...drawing} style={StyleSheet.absoluteFill}>
        {isLive && <Circle r={26} fill={color} fillOpacity={0.28} />}
        <Circle r={15.5} fill={INK} />
        <Path
          d={arrow}
          transform={`rotate(${rotate})`}
          fill={color}
          stroke={INK}
          strokeWidth={2.4}
          strokeLinejoin="round"
        />
        <Path d={arrow} transform={`rotate(${rotate})`} fill={color} />
        <Circle r={13} fill={color} stroke="#FFFFFF" strokeWidth={2} />
        {!label && <Circle r={5.6} fill="#FFFFFF" />}
      </Svg>
      {!!label && <Text style={styles.label}>{label}</Text>}
    </View>
  );
}

const useStyles = designStyles({
  place: { ...centered, position: "absolute" },
  label: { fontSize: 14, lineHeight: 14, fontWeight: "700", color: "#FFFFFF" },
});
