import type { ReactNode } from "react";
import { Text, View, type ViewProps } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";

type SettingRowProps = {
  title: string;
  /** Next to the title: the current value, or a badge. */
  value?: ReactNode;
  description?: string;
  /** On the right: the control that changes the setting. */
  children?: ReactNode;
  style?: ViewProps["style"];
};

export function SettingRow({ title, value, description, children, style }: SettingRowProps) {
  const styles = useStyles();
  return (
    <View style={[styles.row, style]}>
      <View style={styles.about}>
        <View style={styles.heading}>
          <Text style={styles.title}>{title}</Text>
          {value}
        </View>
        {!!description && <Text style={styles.description}>{description}</Text>}
      </View>
      {children}
    </View>
  );
}

const useStyles = designStyles({
  row: { ...inRow, gap: 32, paddingHorizontal: 24, paddingVertical: 18 },
  about: { flex: 1, gap: 4 },
  heading: { ...inRow, gap: 12 },
  title: { fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
  description: { fontSize: 16, lineHeight: 22, color: colors.body },
});
