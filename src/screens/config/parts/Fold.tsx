import ChevronDown from "lucide-react-native/icons/chevron-down";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";

type FoldProps = { label: string; isOpen: boolean; onPress: () => void };

/** Shows or hides what stands below. */
export function Fold({ label, isOpen, onPress }: FoldProps) {
  const styles = useStyles();
  return (
    <Touchable style={styles.fold} hitSlop={12} aria-expanded={isOpen} onPress={onPress}>
      <Text style={styles.label}>{label}</Text>
      <View style={isOpen && styles.turned}>
        <Icon of={ChevronDown} size={20} color={colors.body} />
      </View>
    </Touchable>
  );
}

const useStyles = designStyles({
  fold: { flexDirection: "row", alignItems: "center", gap: 6 },
  label: { fontSize: 16, lineHeight: 24, fontWeight: "500", color: colors.body },
  turned: { transform: [{ rotate: "180deg" }] },
});
