import Search from "lucide-react-native/icons/search";
import { type StyleProp, View, type ViewStyle } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { bareInput } from "@/core/views/controls/bareInput";
import { Icon } from "@/core/views/Icon";
import { Input } from "@/platform/Input";

type SearchFieldProps = {
  placeholder: string;
  value: string;
  onChangeText: (value: string) => void;
  style?: StyleProp<ViewStyle>;
};

export function SearchField({ placeholder, value, onChangeText, style }: SearchFieldProps) {
  const styles = useStyles();
  return (
    <View style={[styles.field, style]}>
      <Icon of={Search} size={22} color={colors.muted} />
      <Input
        style={styles.input}
        aria-label={placeholder}
        placeholder={placeholder}
        placeholderTextColor={colors.muted}
        selectionColor={colors.go}
        value={value}
        onChangeText={onChangeText}
      />
    </View>
  );
}

const useStyles = designStyles({
  field: {
    height: 60,
    flexDirection: "row",
    alignItems: "center",
    gap: 12,
    paddingHorizontal: 20,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: colors.control,
    backgroundColor: colors.field,
  },
  input: { ...bareInput, fontWeight: "400" },
});
