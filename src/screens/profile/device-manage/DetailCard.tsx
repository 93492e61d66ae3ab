import { Children, Fragment, type ReactNode } from "react";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { Divider } from "@/core/views/Divider";
import { Panel } from "@/core/views/Panel";

/** Rows with a line between them. */
export function DetailCard({ children }: { children: ReactNode }) {
  const styles = useStyles();
  return (
    <Panel style={styles.card}>
      {Children.toArray(children).map((row, i) => (
        <Fragment key={i}>
          {i > 0 && <Divider />}
          {row}
        </Fragment>
      ))}
    </Panel>
  );
}

type DetailRowProps = { label: string; value?: string; children?: ReactNode };

/** A row with a label on the left and its value on the right: a text, or icons and texts. */
export function DetailRow({ label, value, children }: DetailRowProps) {
  const styles = useStyles();
  return (
    <View style={styles.row}>
      <Text style={styles.label}>{label}</Text>
      <View style={styles.values}>
        {value !== undefined && <DetailValue>{value}</DetailValue>}
        {children}
      </View>
    </View>
  );
}

export const DetailValue = ({ children }: { children: string }) => <Text style={useStyles().value}>{children}</Text>;

const text = { fontSize: 20, lineHeight: 28 } as const;
const useStyles = designStyles({
  card: { paddingHorizontal: 24 },
  row: { ...inRow, minHeight: 72, gap: 24, paddingVertical: 12 },
  label: { ...text, color: colors.muted },
  values: { ...inRow, flex: 1, justifyContent: "flex-end", gap: 20 },
  value: {
    ...text,
    flexShrink: 1,
    fontWeight: "500",
    fontVariant: ["tabular-nums"],
    textAlign: "right",
    color: colors.text,
  },
});
