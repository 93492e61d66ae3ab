import type { ComponentProps } from "react";
import { Text } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";

import { TextField } from "./TextField";

/** Where a dialog asks for a short text, such as a name; how much of that fits stands in it. */
export function NameField({ label, error, ...field }: Omit<ComponentProps<typeof TextField>, "isWrong" | "children">) {
  const styles = useStyles();
  return (
    <>
      {!!label && <Text style={styles.label}>{label}</Text>}
      <TextField {...field} aria-label={label ?? field.placeholder} isWrong={!!error}>
        {!!field.maxLength && (
          <Text style={styles.counter}>
            {field.value.length}/{field.maxLength}
          </Text>
        )}
      </TextField>
      {!!error && (
        <Text style={styles.error} role="alert">
          {error}
        </Text>
      )}
    </>
  );
}

const useStyles = designStyles({
  label: { marginBottom: 8, fontSize: 20, lineHeight: 28, color: colors.body },
  counter: { fontSize: 20, lineHeight: 28, fontVariant: ["tabular-nums"], color: colors.muted },
  error: { marginTop: 8, fontSize: 16, lineHeight: 24, fontWeight: "500", textAlign: "right", color: colors.stopText },
});
