import type { ComponentProps } from "react";
import { Text } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";

import { TextField } from "./TextField";

type NameFieldProps = Omit<ComponentProps<typeof TextField>, "isWrong" | "children">;

/**
 * The field of a dialog that asks for a short text, such as a name, with a character counter. An empty `error` keeps a
 * line free below the field, so that nothing moves when an error appears.
 */
export function NameField({ label, error, ...field }: NameFieldProps) {
  const styles = useStyles();
  const counterFontPx = field.maxLength && (field.counterFontPx ?? field.inputFontPx ?? 20);
  return (
    <>
      {!!label && <Text style={styles.label}>{label}</Text>}
      <TextField {...field} aria-label={label ?? field.placeholder} isWrong={!!error} counterFontPx={counterFontPx} />
      {error !== undefined && (
        <Text style={styles.error} role="alert">
          {error}
        </Text>
      )}
    </>
  );
}

const useStyles = designStyles({
  label: { marginBottom: 8, fontSize: 20, lineHeight: 28, color: colors.body },
  error: {
    minHeight: 24,
    marginTop: 8,
    fontSize: 16,
    lineHeight: 24,
    fontWeight: "500",
    textAlign: "right",
    color: colors.stopText,
  },
});
