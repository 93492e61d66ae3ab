import type { ComponentProps } from "react";
import type { ImageSourcePropType, View } from "react-native";

import pemkoLight from "@/assets/config/glow-pemko-light.webp";
import zefraLight from "@/assets/config/glow-zefra-light.webp";
import { type ProductLine, useProductLine } from "@/core/robotTypes";
import { LitImage } from "@/core/views/LitImage";
import { useRobotStore } from "@/robot-link";

export type Portraits = Record<ProductLine, ImageSourcePropType>;

const lights: Portraits = { zefra: zefraLight, pemko: pemkoLight };

type PortraitProps = { of: Portraits; style: ComponentProps<typeof View>["style"] };

/** Of two pictures, shows the one for the connected robot's product line, on top of a soft glow. */
export function Portrait({ of, style }: PortraitProps) {
  const line = useProductLine(useRobotStore(({ robot }) => robot.accid));
  return <LitImage style={style} of={{ picture: of[line], light: lights[line] }} resizeMode="contain" />;
}
