import type { ComponentProps } from "react";
import { View } from "react-native";
import Svg, { Circle, Defs, RadialGradient, Stop } from "react-native-svg";

import { colors } from "@/core/design/colors";
import { useDesignScale } from "@/core/design/useDesignScale";

/** In design pixels. */
const SIZE = 680;
const strength = (share: number) => 0.66 * Math.exp(-3.4 * share ** 3) * (1 - share ** 4);

/** A soft shadow that makes the background less prominent. It takes no touches. */
export function Shade({ style }: Pick<ComponentProps<typeof View>, "style">) {
  const { scaledWidth } = useDesignScale();
  return (
    <View style={style} pointerEvents="none">
      <Svg width={scaledWidth(SIZE)} height={scaledWidth(SIZE)}>
        <Defs>
          <RadialGradient id="talk-shade">
            {[0, 0.2, 0.35, 0.5, 0.65, 0.8, 1].map((share) => (
              <Stop key={share} offset={share} stopColor={colors.background} stopOpacity={strength(share)} />
            ))}
          </RadialGradient>
        </Defs>
        <Circle cx="50%" cy="50%" r="50%" fill="url(#talk-shade)" />
      </Svg>
    </View>
  );
}
