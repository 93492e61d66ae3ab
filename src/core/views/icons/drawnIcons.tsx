import type { ReactNode } from "react";
import Svg, { Circle, Path, Rect } from "react-native-svg";

import type { Drawing } from "@/core/views/Icon";

type Draw = (color: string) => ReactNode;

const drawing = (draw: Draw): Drawing =>
  function DrawnIcon({ size = 24, color = "#FFFFFF", strokeWidth = 2 }) {
    const pen = { stroke: color, strokeWidth, strokeLinecap: "round", strokeLinejoin: "round", fill: "none" } as const;
    return (
      <Svg width={size} height={size} viewBox="0 0 24 24" {...pen}>
        {draw(color)}
      </Svg>
    );
  };

export const RobotIcon = drawing(() => (
  <>
    <Rect x={7} y={2.5} width={10} height={8.5} rx={4} />
    <Path d="M10.3 6.4v.9M13.7 6.4v.9M4.5 21v-2.5a4.5 4.5 0 0 1 4.5-4.5h6a4.5 4.5 0 0 1 4.5 4.5V21M10.5 17.5h3" />
  </>
));

export const FleetIcon = drawing(() => (
  <>
    <Rect x={9} y={3} width={6} height={5.4} rx={2.6} />
    <Rect x={2.4} y={6.8} width={5} height={4.6} rx={2.2} />
    <Rect x={16.6} y={6.8} width={5} height={4.6} rx={2.2} />
    <Path d="M7.6 20v-4.2a4.4 4.4 0 0 1 8.8 0V20M2 18.4v-1.2a2.9 2.9 0 0 1 2.8-2.9M22 18.4v-1.2a2.9 2.9 0 0 0-2.8-2.9" />
  </>
));

export const WalkIcon = drawing(() => (
  <>
    <Circle cx={13.4} cy={3.7} r={1.9} />
    <Path d="M12.3 7.8 11 13.8l3.2 3 .9 4.6M11 13.8l-1.1 3.9L6.6 21M12.3 7.8l-3.6 2-1 3M12.3 7.8l2.9 3.2 2.9.9" />
  </>
));

export const CatwalkIcon = drawing(() => (
  <>
    <Circle cx={12} cy={3.5} r={1.9} />
    <Path d="M9.2 8.2h5.6l-1.7 5.2h-2.2zM9.2 8.2l-2.6 2.9 4 2M14.8 8.2l2 3.4-.5 3.2M10.9 13.4l2.5 3.8-.9 4.3M13.1 13.4l-2.6 3.7-1.8 4.2" />
  </>
));

export const StopIcon = drawing((color) => (
  <>
    <Path d="M8.1 2.8h7.8l5.3 5.3v7.8l-5.3 5.3H8.1l-5.3-5.3V8.1z" />
    <Rect x={8.6} y={8.6} width={6.8} height={6.8} rx={1.6} fill={color} stroke="none" />
  </>
));

export const PlayIcon = drawing((color) => <Path d="M7.5 5.2v13.6L18.6 12z" fill={color} strokeWidth={2.4} />);

export const PauseIcon = drawing((color) => (
  <>
    <Rect x={5.5} y={4} width={4.6} height={16} rx={1.6} fill={color} stroke="none" />
    <Rect x={13.9} y={4} width={4.6} height={16} rx={1.6} fill={color} stroke="none" />
  </>
));
