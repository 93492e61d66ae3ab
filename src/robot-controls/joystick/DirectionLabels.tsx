import ArrowDown from "lucide-react-native/icons/arrow-down";
import ArrowLeft from "lucide-react-native/icons/arrow-left";
import ArrowRight from "lucide-react-native/icons/arrow-right";
import ArrowUp from "lucide-react-native/icons/arrow-up";
import Redo from "lucide-react-native/icons/redo-2";
import Undo from "lucide-react-native/icons/undo-2";
import { Text } from "react-native";
import Animated, { interpolate, useAnimatedStyle } from "react-native-reanimated";

import { centered, designStyles } from "@/core/design/designStyles";
import { useDesignScale } from "@/core/design/useDesignScale";
import { Icon } from "@/core/views/Icon";
import { useTranslation } from "@/texts";

import type { PadSide } from "./push";
import type { Pad } from "./usePads";

const ink = "#C3C8D4";

/** `x` and `y` are the direction of the push that a label describes: right and down are positive. */
const labels = [
  { text: "forward", icon: ArrowUp, place: "above", side: "left", x: 0, y: -1 },
  { text: "backward", icon: ArrowDown, place: "below", side: "left", x: 0, y: 1 },
  { text: "moveLeft", icon: ArrowLeft, place: "leftOfLeft", side: "left", x: -1, y: 0 },
  { text: "moveRight", icon: ArrowRight, place: "rightOfLeft", side: "left", x: 1, y: 0 },
  { text: "turnLeft", icon: Undo, place: "leftOfRight", side: "right", x: -1, y: 0 },
  { text: "turnRight", icon: Redo, place: "rightOfRight", side: "right", x: 1, y: 0 },
] as const;

/** The labels around the pads: they say what each push does. */
export const DirectionLabels = ({ pads }: { pads: Record<PadSide, Pad> }) =>
  labels.map((label) => <DirectionLabel key={label.text} {...label} pad={pads[label.side]} />);

type DirectionLabelProps = (typeof labels)[number] & { pad: Pad };

function DirectionLabel({ text, icon, place, x, y, pad }: DirectionLabelProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { scaledWidth } = useDesignScale();
  // A knob that is pushed all the way would cover its label, so the label fades out.
  const [near, there] = [scaledWidth(72), scaledWidth(100)];
  const { offsetX, offsetY } = pad;
  const room = useAnimatedStyle(() => ({
    opacity: interpolate(offsetX.get() * x + offsetY.get() * y, [near, there], [1, 0], "clamp"),
  }));
  return (
    <Animated.View style={[styles.label, x ? styles.column : styles.row, styles[place], room]}>
      <Icon of={icon} size={20} color={ink} />
      <Text style={styles.text}>{t(`common.components.virtualJoystick.${text}`)}</Text>
    </Animated.View>
  );
}

const useStyles = designStyles({
  label: { ...centered, position: "absolute" },
  row: { left: 145, width: 160, flexDirection: "row", gap: 6 },
  column: { bottom: 163, width: 98, gap: 4 },
  above: { bottom: 333 },
  below: { bottom: 17 },
  leftOfLeft: { left: 1 },
  rightOfLeft: { left: 351 },
  leftOfRight: { left: 831 },
  rightOfRight: { left: 1182 },
  text: { fontSize: 15, lineHeight: 24, fontWeight: "500", color: ink },
});
