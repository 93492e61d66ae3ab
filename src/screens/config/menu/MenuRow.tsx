import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { type Drawing, Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";

import { useRowStyles } from "./rowStyles";

type MenuRowProps = {
  label: string;
  /** Without one, it is a row within a group. */
  icon?: Drawing;
  isSelected: boolean;
  onPress: () => void;
};

export function MenuRow({ label, icon, isSelected, onPress }: MenuRowProps) {
  const styles = { ...useRowStyles(), ...useStyles() };
  return (
    <View>
      {isSelected && <View style={styles.pointer} />}
      <Touchable
        style={[styles.row, !icon && styles.inner, isSelected && styles.selected]}
        role="tab"
        aria-selected={isSelected}
        onPress={onPress}
      >
        {icon && <Icon of={icon} size={24} color={isSelected ? colors.text : colors.body} />}
        <Text style={[styles.label, isSelected && styles.selectedLabel]}>{label}</Text>
      </Touchable>
    </View>
  );
}

const useStyles = designStyles({
  inner: { height: 52, marginLeft: 44, paddingLeft: 16 },
  selected: { backgroundColor: colors.control },
  pointer: {
    position: "absolute",
    right: -9,
    top: "50%",
    marginTop: -10,
    square: 20,
    borderRadius: 4,
    transform: [{ rotate: "45deg" }],
    backgroundColor: colors.control,
  },
});
