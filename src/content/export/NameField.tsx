import type { ComponentProps } from "react";
import { Text } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { TextField } from "@/core/views/controls/TextField";

type NameFieldProps = Omit<ComponentProps<typeof TextField>, "isWrong"> & { label: string };

/** Where a dialog asks for the name of a work. */
export function NameField({ label, error, ...field }: NameFieldProps) {
  const styles = useStyles();
  return (
    <>
      <Text style={styles.label}>{label}</Text>
      <TextField {...field} aria-label={label} isWrong={!!error} />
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
  error: { marginTop: 8, fontSize: 16, lineHeight: 24, fontWeight: "500", textAlign: "right", color: colors.stopText },
});
