import { useEffect, useRef, useState } from "react";
import { type TextInput, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Input } from "@/platform/Input";

import { CODE_LENGTH, enterDigits } from "./enterDigits";

type VerificationCodeCellsProps = {
  /** One text for each cell. Cells without a text are empty. */
  digits: string[];
  onChange: (digits: string[]) => void;
  /** Use "modal" in dialogs: the colours fit the card, and the first cell gets the focus. */
  variant?: "auth" | "modal";
};

/** Six cells for typing or pasting a verification code. The parent component stores the digits. */
export function VerificationCodeCells({ digits, onChange, variant = "auth" }: VerificationCodeCellsProps) {
  const styles = useStyles();
  const inputs = useRef<(TextInput | null)[]>([]);
  const [focused, setFocused] = useState<number>();
  const cells = Array.from({ length: CODE_LENGTH }, (_, i) => digits[i] ?? "");

  useEffect(() => {
    if (variant === "auth") return;
    const focusing = setTimeout(() => inputs.current[0]?.focus(), 100);
    return () => clearTimeout(focusing);
  }, [variant]);

  const enter = (at: number, text: string) => {
    const { cells: changed, next } = enterDigits(cells, at, text);
    onChange(changed);
    // The focus moves at once: otherwise the next digit could end up in the wrong cell.
    if (next !== at) inputs.current[next]?.focus();
  };
  const goBack = (at: number) => {
    if (cells[at] || at === 0) return;
    inputs.current[at - 1]?.focus();
    onChange(cells.map((cell, i) => (i === at - 1 ? "" : cell)));
  };
  return (
    <View style={styles.row}>
      {cells.map((digit, i) => (
        <Input
          key={i}
          ref={(input) => void (inputs.current[i] = input)}
          style={[styles.cell, styles[variant], i === focused && styles.focused]}
          aria-label={`验证码第${i + 1}位`}
          value={digit}
          placeholder="-"
          placeholderTextColor={variant === "auth" ? colors.muted : colors.line}
          selectionColor={colors.text}
          keyboardType="number-pad"
          maxLength={CODE_LENGTH}
          selectTextOnFocus
          onChangeText={(text) => enter(i, text)}
          onKeyPress={({ nativeEvent }) => nativeEvent.key === "Backspace" && goBack(i)}
          onFocus={() => setFocused(i)}
          onBlur={() => setFocused(undefined)}
        />
      ))}
    </View>
  );
}

const useStyles = designStyles({
  row: { flexDirection: "row", justifyContent: "space-between" },
  cell: {
    width: 60,
    height: 60,
    borderWidth: 1,
    borderColor: "transparent",
    fontSize: 22,
    lineHeight: 30,
    textAlign: "center",
    color: colors.text,
    outlineWidth: 0,
    outlineStyle: "solid",
  },
  auth: { borderRadius: 10, fontWeight: "500", backgroundColor: colors.control },
  focused: { borderColor: colors.muted },
  modal: { borderRadius: 12, fontWeight: "400", backgroundColor: colors.raised },
});
