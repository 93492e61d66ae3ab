import Svg, { Circle, Defs, RadialGradient, Stop } from "react-native-svg";

import { colors } from "@/core/design/colors";

import { padViewBoxOf } from "./padDrawing";
import { PAD_RADIUS, type PadSide } from "./push";
import type { Gear } from "./speedSettings";

const FIXED_GLOW_COLOR = colors.text;
const GEAR_COLORS = [colors.goFilled, "#EB985A", colors.stop] as const;

type PadGlowProps = { side: PadSide; gear?: Gear; size: number };

/** The glow at the upper rim of a pad, in the colour of the gear, if any. The pad turns the glow towards the push. */
export function PadGlow({ side, gear, size }: PadGlowProps) {
  const color = gear === undefined ? FIXED_GLOW_COLOR : GEAR_COLORS[Math.max(gear, 1) - 1];
  const start = gear === 3 ? 0.865385 : 0.793269;
  const id = `joystick-glow-${side}`;
  return (
    <Svg width={size} height={size} viewBox={padViewBoxOf(gear !== undefined)}>
      <Defs>
        <RadialGradient id={id} gradientUnits="userSpaceOnUse" cx={0} cy={31.832} r={157.832}>
          <Stop offset={start} stopColor={color} stopOpacity={0} />
          <Stop offset={1} stopColor={color} stopOpacity={1} />
        </RadialGradient>
      </Defs>
      <Circle r={PAD_RADIUS} fill={`url(#${id})`} />
    </Svg>
  );
}
