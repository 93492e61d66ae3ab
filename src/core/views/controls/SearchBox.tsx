import Search from "lucide-react-native/icons/search";
import { type StyleProp, View, type ViewStyle } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Input } from "@/platform/Input";

import { bareInput } from "./bareInput";
import { fieldRow } from "./fieldRow";

type SearchBoxProps = {
  value: string;
  onChangeText: (value: string) => void;
  placeholder: string;
  isSmall?: boolean;
  /** Colour of the icon and the placeholder. */
  tint?: string;
  style?: StyleProp<ViewStyle>;
};

export function SearchBox({ isSmall = false, tint = colors.muted, style, ...input }: SearchBoxProps) {
  const styles = useStyles();
  return (
    <View style={[styles.box, style]}>
      <Icon of={Search} size={isSmall ? 20 : 22} color={tint} />
      <Input
        {...input}
        style={[styles.input, isSmall && styles.smallInput]}
        aria-label={input.placeholder}
        placeholderTextColor={tint}
        selectionColor={colors.go}
        returnKeyType="search"
      />
    </View>
  );
}

const useStyles = designStyles({
  box: { ...fieldRow, borderColor: colors.control },
  input: { ...bareInput, height: "100%", fontWeight: "400" },
  smallInput: { fontSize: 16 },
});
