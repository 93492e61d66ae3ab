import ArrowDown from "lucide-react-native/icons/arrow-down";
import ArrowLeft from "lucide-react-native/icons/arrow-left";
import ArrowRight from "lucide-react-native/icons/arrow-right";
import ArrowUp from "lucide-react-native/icons/arrow-up";
import Redo from "lucide-react-native/icons/redo-2";
import Undo from "lucide-react-native/icons/undo-2";
import { Text, View } from "react-native";

import { designStyles } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { useTranslation } from "@/texts";

const ink = "#C3C8D4";

const labels = [
  { key: "forward", icon: ArrowUp, place: "above" },
  { key: "backward", icon: ArrowDown, place: "below" },
  { key: "moveLeft", icon: ArrowLeft, place: "leftOfLeft" },
  { key: "moveRight", icon: ArrowRight, place: "rightOfLeft" },
  { key: "turnLeft", icon: Undo, place: "leftOfRight" },
  { key: "turnRight", icon: Redo, place: "rightOfRight" },
] as const;

/** Round the pads: which way each push goes. */
export function DirectionLabels() {
  const styles = useStyles();
  const { t } = useTranslation();
  return labels.map(({ key, icon, place }) => (
    <View
      key={key}
      style={[styles.label, place === "above" || place === "below" ? styles.row : styles.column, styles[place]]}
    >
      <Icon of={icon} size={20} color={ink} />
      <Text style={styles.text}>{t(`common.components.virtualJoystick.${key}`)}</Text>
    </View>
  ));
}

const useStyles = designStyles({
  label: { position: "absolute", alignItems: "center", justifyContent: "center" },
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
