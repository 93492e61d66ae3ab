import Check from "lucide-react-native/icons/check";
import type { ReactNode } from "react";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { centered, designStyles, inRow } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";

type CheckboxProps = {
  isChecked: boolean;
  onChange: (isChecked: boolean) => void;
  label: string;
  /** Shown instead of the label, such as a sentence with links. The label is then for screen readers only. */
  children?: ReactNode;
};

export function Checkbox({ isChecked, onChange, label, children }: CheckboxProps) {
  const styles = useStyles();
  const box = (
    <View style={[styles.box, isChecked && styles.checked]}>
      {isChecked && <Icon of={Check} size={14} color={colors.text} />}
    </View>
  );
  const press = {
    role: "checkbox",
    "aria-checked": isChecked,
    "aria-label": label,
    hitSlop: 15,
    onPress: () => onChange(!isChecked),
  } as const;
  if (!children) {
    return (
      <Touchable {...press} style={styles.row}>
        {box}
        <Text style={styles.label}>{label}</Text>
      </Touchable>
    );
  }
  return (
    <View style={styles.row}>
      <Touchable {...press}>{box}</Touchable>
      {children}
    </View>
  );
}

const useStyles = designStyles({
  row: { ...inRow, gap: 10 },
  box: { ...centered, square: 18, borderWidth: 1, borderRadius: 5, borderColor: colors.muted },
  checked: { borderColor: colors.goFilled, backgroundColor: colors.goFilled },
  label: { fontSize: 16, lineHeight: 24, color: colors.text },
});
