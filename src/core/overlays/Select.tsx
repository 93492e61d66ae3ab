import { LinearGradient } from "expo-linear-gradient";
import Check from "lucide-react-native/icons/check";
import ChevronDown from "lucide-react-native/icons/chevron-down";
import { type ReactNode, useRef, useState } from "react";
import { ScrollView, StyleSheet, Text, useWindowDimensions, View, type ViewStyle } from "react-native";

import { colors, gradients } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { useDesignScale } from "@/core/design/useDesignScale";
import { fieldRow } from "@/core/views/controls/fieldRow";
import { type Drawing, Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";

import { Overlay } from "./Overlay";

export type SelectProps = {
  /** For screen readers. */
  label: string;
  /** "" while nothing is chosen. */
  value: string;
  options: { value: string; label: string }[];
  onChange: (value: string) => void;
  placeholder?: string;
  icon?: Drawing;
  /** Maximum height of the list, in design pixels. A longer list scrolls. */
  maxHeight?: number;
  /** Smaller options and text, for drawers. */
  isSmall?: boolean;
  /** Style of the field. */
  style?: ViewStyle | false;
  /** Shown in the field instead of the chosen option. */
  children?: ReactNode;
};

/** Height of an option, in design pixels. */
const OPTION_HEIGHT = 56;
const SMALL_OPTION_HEIGHT = 50;

/** A field that opens its options below itself, or above itself if there is no room. */
export function Select({
  label,
  value,
  options,
  onChange,
  placeholder,
  icon = ChevronDown,
  maxHeight = 340,
  isSmall = false,
  style,
  children,
}: SelectProps) {
  const styles = useStyles();
  const { scaledHeight } = useDesignScale();
  const window = useWindowDimensions();
  const field = useRef<View>(null);
  const [place, setPlace] = useState<{ left: number; width: number; top?: number; bottom?: number }>();
  const optionHeight = isSmall ? SMALL_OPTION_HEIGHT : OPTION_HEIGHT;
  // The border adds one pixel above the options and one below them.
  const listHeight = scaledHeight(Math.min(maxHeight, options.length * optionHeight + 2));

  const open = () =>
    field.current?.measureInWindow((left, y, width, height) => {
      const isRoomBelow = y + height + listHeight < window.height;
      setPlace({ left, width, ...(isRoomBelow ? { top: y + height } : { bottom: window.height - y }) });
    });
  const close = () => setPlace(undefined);
  const choose = (chosen: string) => {
    close();
    onChange(chosen);
  };
  const text = options.find((option) => option.value === value)?.label ?? value;
  return (
    <>
      <Touchable
        ref={field}
        style={[styles.field, style, !!place && styles.open]}
        aria-label={label}
        aria-expanded={!!place}
        onPress={open}
      >
        {children ?? (
          <Text style={[styles.value, !text && styles.hint]} numberOfLines={1}>
            {text || placeholder}
          </Text>
        )}
        <Icon of={icon} size={24} color={colors.body} />
      </Touchable>
      <Overlay isOpen={!!place} onClose={close} role="menu" isDimmed={false}>
        <View style={[styles.list, place, { maxHeight: listHeight }]}>
          <LinearGradient style={StyleSheet.absoluteFill} colors={gradients.dialog} />
          <ScrollView>
            {options.map((option) => (
              <Touchable
                key={option.value}
                style={[styles.option, isSmall && styles.small, option.value === value && styles.chosen]}
                role="menuitem"
                onPress={() => choose(option.value)}
              >
                <Text style={[styles.optionLabel, isSmall && styles.smallLabel]} numberOfLines={1}>
                  {option.label}
                </Text>
                {option.value === value && <Icon of={Check} size={20} />}
              </Touchable>
            ))}
          </ScrollView>
        </View>
      </Overlay>
    </>
  );
}

const useStyles = designStyles({
  field: fieldRow,
  open: { borderColor: colors.muted },
  value: { flex: 1, fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
  hint: { color: colors.muted },
  list: {
    position: "absolute",
    marginVertical: 8,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: colors.pressed,
    overflow: "hidden",
  },
  option: { ...inRow, minHeight: OPTION_HEIGHT, gap: 12, paddingHorizontal: 20 },
  small: { minHeight: SMALL_OPTION_HEIGHT, paddingHorizontal: 16 },
  chosen: { backgroundColor: colors.pressed },
  optionLabel: { flex: 1, fontSize: 20, lineHeight: 28, color: colors.text },
  smallLabel: { fontSize: 18, lineHeight: 26 },
});
