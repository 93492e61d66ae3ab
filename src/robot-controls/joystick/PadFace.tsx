import Svg, { Circle, Defs, G, LinearGradient, Path, RadialGradient, Stop } from "react-native-svg";

import { colors } from "@/core/design/colors";

import { brokenRing, CHEVRON, padSizeOf, padViewBoxOf, padDirections } from "./padDrawing";
import { GEAR_RING_RADII, PAD_DEAD_ZONE, PAD_RADIUS, type PadSide } from "./push";

type PadFaceProps = { side: PadSide; threeGear: boolean; size: number };

const HALO_RADIUS = 156;
/** How the halo fades out: each entry is a radius with its opacity. */
const HALO = [
  [126, 0.45],
  [133.5, 0.24],
  [141, 0.11],
  [148.5, 0.04],
  [HALO_RADIUS, 0],
] as const;

/** The parts of a pad that do not move: its halo, its disc, and the marks for the speed mode. */
export function PadFace({ side, threeGear, size }: PadFaceProps) {
  const id = (part: string) => `joystick-${part}-${side}`;
  return (
    <Svg width={size} height={size} viewBox={padViewBoxOf(threeGear)}>
      <Defs>
        <RadialGradient id={id("halo")} gradientUnits="userSpaceOnUse" cx={0} cy={0} r={HALO_RADIUS}>
          {HALO.map(([radius, opacity]) => (
            <Stop key={radius} offset={radius / HALO_RADIUS} stopColor={colors.pressed} stopOpacity={opacity} />
          ))}
        </RadialGradient>
        <LinearGradient id={id("disc")} x1={0} y1={0} x2={0} y2={1}>
          <Stop offset={0} stopColor="#0D0F14" />
          <Stop offset={1} stopColor="#1C1F27" />
        </LinearGradient>
        <LinearGradient id={id("chevron")} x1={0} y1={0} x2={1} y2={0}>
          <Stop offset={0} stopColor={colors.text} stopOpacity={0.25} />
          <Stop offset={1} stopColor={colors.text} stopOpacity={0.95} />
        </LinearGradient>
      </Defs>
      <Circle r={padSizeOf(threeGear) / 2} fill={`url(#${id("halo")})`} />
      <Circle r={PAD_RADIUS} fill={`url(#${id("disc")})`} />
      {threeGear ? <GearMarks side={side} /> : <FixedMarks side={side} />}
      {padDirections[side].flatMap((direction) =>
        (threeGear ? [52, 91] : [95.177]).map((distance) => (
          <G key={`${direction} ${distance}`} transform={`rotate(${direction}) translate(${distance} 0)`}>
            <Path d={CHEVRON} fill={`url(#${id("chevron")})`} />
          </G>
        )),
      )}
      <Circle r={PAD_DEAD_ZONE} fill="#08090C" />
    </Svg>
  );
}

/** The rim of the pad, and one ring each where gears 2 and 3 begin. */
function GearMarks({ side }: { side: PadSide }) {
  const gaps = padDirections[side].map((at) => ({ at, width: 40 }));
  return (
    <>
      <Circle r={PAD_RADIUS - 0.5} fill="none" stroke={colors.text} strokeOpacity={0.07} />
      <Path d={brokenRing(GEAR_RING_RADII[0], gaps)} fill="none" stroke={colors.raised} />
      <Path d={brokenRing(GEAR_RING_RADII[1], gaps)} fill="none" stroke={colors.line} />
    </>
  );
}

/** At a fixed speed, it makes no difference how far the knob is pushed, so there are no rings for gears. */
function FixedMarks({ side }: { side: PadSide }) {
  const isTurning = side === "right";
  const gaps = padDirections[side].map((at) => ({ at, width: 62 }));
  const dots = isTurning ? [90, 270].map((at) => ({ at, width: 27 })) : [];
  return (
    <>
      <Circle r={126.5} fill="none" stroke={colors.line} />
      <Path
        d={isTurning ? "M-99.5 0H99.5" : "M-99.5 0H99.5M0 -99.5V99.5"}
        stroke={colors.text}
        strokeOpacity={0.1}
        strokeWidth={4}
      />
      <Path d={brokenRing(95.5, [...gaps, ...dots])} fill="none" stroke={colors.line} />
      {dots.map(({ at }) => (
        <Circle key={at} cy={at === 90 ? 95.5 : -95.5} r={3} fill={colors.line} />
      ))}
    </>
  );
}
