import ChevronDown from "lucide-react-native/icons/chevron-down";
import ChevronUp from "lucide-react-native/icons/chevron-up";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles, inRow, pointer } from "@/core/design/designStyles";
import { type Drawing, Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";

type MenuRowProps = {
  label: string;
  /** Rows within a group have no icon. */
  icon?: Drawing;
  isSelected: boolean;
  /** Whether the group is unfolded. Only the heading of a group has this. */
  isOpen?: boolean;
  onPress: () => void;
};

export function MenuRow({ label, icon, isSelected, isOpen, onPress }: MenuRowProps) {
  const styles = useStyles();
  const isHead = isOpen !== undefined;
  const kind = isHead ? { "aria-expanded": isOpen } : { role: "tab" as const, "aria-selected": isSelected };
  return (
    <View>
      {isSelected && !isHead && <View style={styles.pointer} />}
      <Touchable
        style={[styles.row, !icon && styles.inner, isSelected && !isHead && styles.selected]}
        {...kind}
        onPress={onPress}
      >
        {icon && <Icon of={icon} size={24} color={isSelected ? colors.text : colors.body} />}
        <Text style={[styles.label, isSelected && styles.selectedLabel]}>{label}</Text>
        {isHead && <Icon of={isOpen ? ChevronUp : ChevronDown} size={20} color={colors.muted} />}
      </Touchable>
    </View>
  );
}

const useStyles = designStyles({
  row: { ...inRow, height: 60, gap: 16, paddingHorizontal: 20, borderRadius: 12 },
  inner: { height: 52, marginLeft: 44, paddingLeft: 16 },
  selected: { backgroundColor: colors.control },
  label: { flex: 1, fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.body },
  selectedLabel: { color: colors.text },
  pointer: { ...pointer, right: -9 },
});
