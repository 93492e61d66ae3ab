import Svg, { Path } from "react-native-svg";

import { useDesignScale } from "@/core/design/useDesignScale";

type SwipeArrowsIconProps = { width: number; color: string };

/** Two chevrons that show which way to slide. */
export function SwipeArrowsIcon({ width, color }: SwipeArrowsIconProps) {
  const { scaledWidth } = useDesignScale();
  return (
    <Svg width={scaledWidth(width)} height={scaledWidth((width * 20) / 24)} viewBox="0 0 24 20">
      <Path
        d="M4 3l7 7-7 7M13 3l7 7-7 7"
        fill="none"
        stroke={color}
        strokeWidth={3.4}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </Svg>
  );
}
