import Svg, { Circle, Defs, RadialGradient, Stop } from "react-native-svg";

import { colors } from "@/core/design/colors";

import { PAD_RADIUS, type PadSide } from "./push";
import type { Gear } from "./speedSettings";

const GEAR_COLORS = [colors.goFilled, "#EB985A", colors.stop] as const;
/** The same at every travel. */
const FIXED_GLOW_COLOR = colors.text;

type PadGlowProps = { side: PadSide; threeGear: boolean; gear: Gear; box: number; size: number };

/** A crescent of light at the top of the rim, in the gear's colour; the pad turns it to where the push points. */
export function PadGlow({ side, threeGear, gear, box, size }: PadGlowProps) {
  const color = threeGear ? GEAR_COLORS[gear === 0 ? 0 : gear - 1] : FIXED_GLOW_COLOR;
  const start = threeGear && gear === 3 ? 0.865385 : 0.793269;
  const id = `joystick-glow-${side}`;
  return (
    <Svg width={size} height={size} viewBox={`${-box / 2} ${-box / 2} ${box} ${box}`}>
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
