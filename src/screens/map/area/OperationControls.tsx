import ArrowDown from "lucide-react-native/icons/arrow-down";
import ArrowLeft from "lucide-react-native/icons/arrow-left";
import ArrowRight from "lucide-react-native/icons/arrow-right";
import ArrowUp from "lucide-react-native/icons/arrow-up";
import RotateCcw from "lucide-react-native/icons/rotate-ccw";
import RotateCw from "lucide-react-native/icons/rotate-cw";
import { useState } from "react";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { centered, designStyles, bordered, inRow } from "@/core/design/designStyles";
import { type Drawing, Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { Input } from "@/platform/Input";
import { useTranslation } from "@/texts";

type Direction = "up" | "down" | "left" | "right";
export type Controls = {
  /** In degrees clockwise from the top of the map. */
  angle: number;
  onMove: (direction: Direction) => void;
  onRotate: (direction: "left" | "right") => void;
  /** Called with an angle from 0 to 360 degrees. */
  onAngleChange: (angle: number) => void;
};

/** In design pixels: the height of the controls, with the margins above and below them. */
export const CONTROLS_SPACE = 342;

/** Moves and rotates the point that is being placed on a map. The parent decides how far. */
export function OperationControls({ angle, onMove, onRotate, onAngleChange }: Controls) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [shown, setShown] = useState({ angle, text: String(angle) });
  if (shown.angle !== angle) setShown({ angle, text: String(angle) });
  const label = t("common.components.operationControls.angle");

  function edit(typed: string) {
    const digits = typed.replace(/\D/g, "");
    if (!digits) return setShown({ angle, text: "" });
    const value = Math.min(Number(digits), 360);
    setShown({ angle, text: String(value) });
    onAngleChange(value);
  }
  const key = (icon: Drawing, label: string, onPress: () => void) => (
    <Touchable style={styles.key} aria-label={label} onPress={onPress}>
      <Icon of={icon} size={24} />
    </Touchable>
  );
  return (
    <View style={styles.panel}>
      <View style={styles.row}>
        {key(RotateCcw, t("common.components.virtualJoystick.turnLeft"), () => onRotate("left"))}
        <View style={styles.angle}>
          <Text style={styles.label}>{label}</Text>
          <Input
            style={styles.value}
            aria-label={label}
            placeholder="0"
            placeholderTextColor={colors.muted}
            selectionColor={colors.go}
            inputMode="numeric"
            maxLength={3}
            // What the user types replaces the old angle, which may have many decimals.
            selectTextOnFocus
            value={shown.text}
            onChangeText={edit}
            onBlur={() => setShown({ angle, text: String(angle) })}
          />
          <Text style={styles.label}>°</Text>
        </View>
        {key(RotateCw, t("common.components.virtualJoystick.turnRight"), () => onRotate("right"))}
      </View>
      <View style={styles.cross}>
        {key(ArrowUp, t("common.components.operationControls.moveUp"), () => onMove("up"))}
        <View style={styles.sides}>
          {key(ArrowLeft, t("common.components.virtualJoystick.moveLeft"), () => onMove("left"))}
          {key(ArrowRight, t("common.components.virtualJoystick.moveRight"), () => onMove("right"))}
        </View>
        {key(ArrowDown, t("common.components.operationControls.moveDown"), () => onMove("down"))}
      </View>
    </View>
  );
}

const useStyles = designStyles({
  panel: {
    ...bordered,
    position: "absolute",
    right: 16,
    bottom: 16,
    gap: 20,
    padding: 16,
    borderRadius: 16,
    backgroundColor: "#0E1016E6",
  },
  row: { ...inRow, gap: 20 },
  angle: { ...inRow, gap: 8 },
  label: { fontSize: 16, lineHeight: 24, color: colors.body },
  value: {
    width: 40,
    height: 60,
    padding: 0,
    fontSize: 18,
    fontWeight: "600",
    textAlign: "center",
    color: colors.text,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: colors.pressed,
    backgroundColor: colors.field,
    outlineWidth: 0,
    outlineStyle: "solid",
  },
  cross: { alignItems: "center", gap: 8 },
  sides: { flexDirection: "row", gap: 72 },
  key: {
    ...centered,
    square: 60,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: colors.pressed,
    backgroundColor: colors.surface,
  },
});
