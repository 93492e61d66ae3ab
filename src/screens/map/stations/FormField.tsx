import type { ReactNode } from "react";
import { type StyleProp, Text, View, type ViewStyle } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";

type FormFieldProps = {
  label: string;
  isRequired?: boolean;
  error?: string;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
};

export function FormField({ label, isRequired = false, error, style, children }: FormFieldProps) {
  const styles = useStyles();
  return (
    <View style={[styles.field, style]}>
      <Text style={styles.label}>
        {label}
        {isRequired && <Text style={styles.mark}> *</Text>}
      </Text>
      {children}
      {!!error && (
        <Text style={styles.mark} role="alert">
          {error}
        </Text>
      )}
    </View>
  );
}

const useStyles = designStyles({
  field: { gap: 8 },
  label: { fontSize: 16, lineHeight: 24, fontWeight: "500", color: colors.body },
  mark: { fontSize: 16, lineHeight: 24, color: colors.stopText },
});
