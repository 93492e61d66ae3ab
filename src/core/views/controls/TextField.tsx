import CircleX from "lucide-react-native/icons/circle-x";
import Eye from "lucide-react-native/icons/eye";
import EyeOff from "lucide-react-native/icons/eye-off";
import { type ComponentProps, type ReactNode, useState } from "react";
import { type StyleProp, Text, View, type ViewStyle } from "react-native";

import { colors } from "@/core/design/colors";
import { centered, designStyles } from "@/core/design/designStyles";
import { useDesignScale } from "@/core/design/useDesignScale";
import { type Drawing, Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { Input } from "@/platform/Input";
import { useTranslation } from "@/texts";

import { bareInput } from "./bareInput";
import { fieldRow } from "./fieldRow";

type TextFieldProps = Omit<ComponentProps<typeof Input>, "style" | "secureTextEntry"> & {
  value: string;
  onChangeText: (value: string) => void;
  /** Shown above the field, and read by screen readers. */
  label?: string;
  /** Shown below the field, whose border turns red. */
  error?: string;
  /** Turns the border red. The caller explains why. */
  isWrong?: boolean;
  /** A password: hidden until the eye icon is pressed. */
  isSecret?: boolean;
  /** Shows a button that clears the field. */
  canClear?: boolean;
  /** Font size in design pixels. */
  inputFontPx?: number;
  /** Shows the number of characters and `maxLength`, in this font size. */
  counterFontPx?: number;
  /** Shown at the right end of the field, such as a button that sends a code. */
  children?: ReactNode;
  /** Style of the whole component, including the label and the error. */
  style?: StyleProp<ViewStyle>;
};

export function TextField({
  label,
  error,
  isWrong = !!error,
  isSecret = false,
  canClear = false,
  inputFontPx = 20,
  counterFontPx,
  children,
  style,
  ...input
}: TextFieldProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { scaledFontSize } = useDesignScale();
  const [isFocused, setIsFocused] = useState(false);
  const [isShown, setIsShown] = useState(false);
  return (
    <View style={style}>
      {!!label && <Text style={styles.label}>{label}</Text>}
      <View style={[styles.field, isFocused && styles.focused, isWrong && styles.wrong]}>
        <Input
          aria-label={label ?? input.placeholder}
          placeholderTextColor={colors.muted}
          selectionColor={colors.go}
          {...input}
          style={[styles.input, { fontSize: scaledFontSize(inputFontPx) }]}
          secureTextEntry={isSecret && !isShown}
          onFocus={(event) => {
            setIsFocused(true);
            input.onFocus?.(event);
          }}
          onBlur={(event) => {
            setIsFocused(false);
            input.onBlur?.(event);
          }}
        />
        {canClear && !!input.value && (
          <FieldButton label={t("common.clear")} icon={CircleX} onPress={() => input.onChangeText("")} />
        )}
        {isSecret && (
          <FieldButton
            label={t(isShown ? "common.hidePassword" : "common.showPassword")}
            icon={isShown ? Eye : EyeOff}
            onPress={() => setIsShown(!isShown)}
          />
        )}
        {!!counterFontPx && (
          <Text style={[styles.counter, { fontSize: scaledFontSize(counterFontPx) }]}>
            {input.value.length}/{input.maxLength}
          </Text>
        )}
        {children}
      </View>
      {!!error && (
        <Text style={styles.error} role="alert">
          {error}
        </Text>
      )}
    </View>
  );
}

function FieldButton({ label, icon, onPress }: { label: string; icon: Drawing; onPress: () => void }) {
  const styles = useStyles();
  return (
    <Touchable style={styles.button} aria-label={label} hitSlop={8} onPress={onPress}>
      <Icon of={icon} size={22} color={colors.muted} />
    </Touchable>
  );
}

const useStyles = designStyles({
  label: { marginBottom: 12, fontSize: 16, lineHeight: 24, fontWeight: "500", color: colors.muted },
  field: { ...fieldRow, gap: 8 },
  focused: { borderColor: colors.muted },
  wrong: { borderColor: colors.stop },
  input: bareInput,
  button: { ...centered, square: 32 },
  counter: { fontSize: 20, lineHeight: 28, fontVariant: ["tabular-nums"], color: colors.muted },
  error: { marginTop: 8, fontSize: 16, lineHeight: 24, color: colors.stopText },
});
