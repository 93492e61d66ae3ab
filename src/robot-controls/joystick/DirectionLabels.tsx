import ArrowDown from "lucide-react-native/icons/arrow-down";
import ArrowLeft from "lucide-react-native/icons/arrow-left";
import ArrowRight from "lucide-react-native/icons/arrow-right";
import ArrowUp from "lucide-react-native/icons/arrow-up";
import Redo from "lucide-react-native/icons/redo-2";
import Undo from "lucide-react-native/icons/undo-2";
import { Text, View } from "react-native";

import { centered, designStyles } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { useTranslation } from "@/texts";

const ink = "#C3C8D4";

const labels = [
  { text: "forward", icon: ArrowUp, place: "above" },
  { text: "backward", icon: ArrowDown, place: "below" },
  { text: "moveLeft", icon: ArrowLeft, place: "leftOfLeft" },
  { text: "moveRight", icon: ArrowRight, place: "rightOfLeft" },
  { text: "turnLeft", icon: Undo, place: "leftOfRight" },
  { text: "turnRight", icon: Redo, place: "rightOfRight" },
] as const;

/** The labels around the pads: they say what each push does. */
export function DirectionLabels() {
  const styles = useStyles();
  const { t } = useTranslation();
  return labels.map(({ text, icon, place }) => (
    <View key={text} style={[styles.label, styles[place]]}>
      <Icon of={icon} size={20} color={ink} />
      <Text style={styles.text}>{t(`common.components.virtualJoystick.${text}`)}</Text>
    </View>
  ));
}

const row = { left: 145, width: 160, flexDirection: "row", gap: 6 } as const;
const column = { bottom: 163, width: 98, gap: 4 };
const useStyles = designStyles({
  label: { ...centered, position: "absolute" },
  above: { ...row, bottom: 333 },
  below: { ...row, bottom: 17 },
  leftOfLeft: { ...column, left: 1 },
  rightOfLeft: { ...column, left: 351 },
  leftOfRight: { ...column, left: 831 },
  rightOfRight: { ...column, left: 1182 },
  text: { fontSize: 15, lineHeight: 24, fontWeight: "500", color: ink },
});
