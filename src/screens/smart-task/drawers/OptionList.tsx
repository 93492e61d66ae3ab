import { Text, View, type ViewStyle } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Touchable } from "@/core/views/Touchable";
import { type TextKey, useTranslation } from "@/texts";

/** What is kept and sent, and how it is called; without a text of its own, it is shown as it is. */
export type Option = { value: string; labelKey?: TextKey };

type OptionListProps = {
  options: readonly Option[];
  value: string;
  onChange: (value: string) => void;
  /** Stands behind texts that are shown as they are. */
  unit?: string;
  style?: ViewStyle | false;
};

export function OptionList({ options, value, onChange, unit = "", style }: OptionListProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <View style={[styles.list, style]}>
      {options.map((option) => (
        <Touchable
          key={option.value}
          style={[styles.option, option.value === value && styles.current]}
          role="option"
          aria-selected={option.value === value}
          activeOpacity={0.7}
          onPress={() => onChange(option.value)}
        >
          <Text style={styles.text}>{option.labelKey ? t(option.labelKey) : option.value + unit}</Text>
        </Touchable>
      ))}
    </View>
  );
}

const useStyles = designStyles({
  list: {
    marginTop: 4,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: colors.pressed,
    overflow: "hidden",
    backgroundColor: colors.control,
  },
  option: { paddingVertical: 12, paddingHorizontal: 16 },
  current: { backgroundColor: colors.pressed },
  text: { fontSize: 18, lineHeight: 26, color: colors.text },
});
