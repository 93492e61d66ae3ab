import { Text } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";

/** What the fields and cards of the drawers have in common. */
export const useFieldStyles = designStyles({
  field: { flex: 1 },
  box: {
    height: 60,
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "space-between",
    gap: 8,
    paddingHorizontal: 15,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: colors.edge,
    backgroundColor: colors.well,
  },
  wrong: { borderColor: colors.stop },
  value: { flexShrink: 1, fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
  hint: { color: colors.muted },
  card: {
    height: 98,
    flexDirection: "row",
    alignItems: "center",
    gap: 16,
    paddingHorizontal: 15,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: colors.edge,
    backgroundColor: colors.well,
  },
  about: { flex: 1, gap: 4 },
  title: { fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
  subtitle: { fontSize: 16, lineHeight: 24, color: colors.muted },
});

export function FieldLabel({ isRequired = false, children }: { isRequired?: boolean; children: string }) {
  const styles = useStyles();
  return (
    <Text style={styles.label}>
      {isRequired && <Text style={styles.star}>* </Text>}
      {children}
    </Text>
  );
}

export function FieldError({ children }: { children?: string }) {
  const styles = useStyles();
  return (
    !!children && (
      <Text style={styles.error} role="alert">
        {children}
      </Text>
    )
  );
}

export function Note({ children }: { children: string }) {
  const styles = useStyles();
  return <Text style={styles.note}>{children}</Text>;
}

const useStyles = designStyles({
  label: { marginBottom: 8, fontSize: 18, lineHeight: 26, color: colors.muted },
  star: { color: colors.stop },
  error: { marginTop: 4, fontSize: 16, lineHeight: 24, color: colors.stopText },
  note: { marginTop: 20, fontSize: 16, lineHeight: 24, color: colors.muted },
});
