import type { ReactNode } from "react";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { type Drawing, Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";

export const StatusRows = ({ children }: { children: ReactNode }) => <View style={useStyles().rows}>{children}</View>;

type StatusRowProps = {
  icon: Drawing;
  label: string;
  value?: string;
  /** Several lines, if one value is not enough. */
  children?: ReactNode;
};

export function StatusRow({ icon, label, value = "", children }: StatusRowProps) {
  const styles = useStyles();
  return (
    <View style={styles.row}>
      <View style={styles.head}>
        <Icon of={icon} size={24} color={colors.muted} />
        <Text style={styles.label}>{label}</Text>
      </View>
      <View style={styles.lines}>
        {children ?? (
          <StatusLine>
            <StatusValue>{value}</StatusValue>
          </StatusLine>
        )}
      </View>
    </View>
  );
}

/** If `wraps` is true, children that do not fit continue on the next line. Otherwise, they are cut off. */
export function StatusLine({ wraps = false, children }: { wraps?: boolean; children: ReactNode }) {
  const styles = useStyles();
  return <View style={[styles.line, wraps && styles.wrapped]}>{children}</View>;
}

export function StatusValue({ children }: { children: string }) {
  const styles = useStyles();
  return (
    <Text style={styles.value} numberOfLines={1}>
      {children}
    </Text>
  );
}

type LiveValueProps = { isLive: boolean; color?: string; children: string };

/** A value after a dot, which is green while `isLive`. */
export function LiveValue({ isLive, color, children }: LiveValueProps) {
  const styles = useStyles();
  return (
    <View style={styles.live}>
      <View style={[styles.dot, isLive && styles.liveDot]} />
      <Text style={[styles.value, { color: isLive ? color : colors.body }]} numberOfLines={1}>
        {children}
      </Text>
    </View>
  );
}

type StatusLinkProps = { icon?: Drawing; label: string; onPress: () => void };

export function StatusLink({ icon, label, onPress }: StatusLinkProps) {
  const styles = useStyles();
  return (
    <Touchable style={styles.link} hitSlop={12} onPress={onPress}>
      {icon && <Icon of={icon} size={16} color={colors.warm} />}
      <Text style={styles.linkLabel}>{label}</Text>
    </Touchable>
  );
}

const text = { fontSize: 20, lineHeight: 28 } as const;
const useStyles = designStyles({
  rows: { gap: 16 },
  row: { flexDirection: "row", width: 408, minHeight: 36 },
  head: { ...inRow, gap: 8, width: 136, height: 34 },
  label: { ...text, color: colors.body },
  // The lines are slightly wider than the row: "Not configured" needs the space.
  lines: { width: 288 },
  line: { ...inRow, gap: 16, minHeight: 34 },
  wrapped: { flexWrap: "wrap", rowGap: 6, paddingVertical: 3 },
  value: { ...text, flexShrink: 1, color: colors.text },
  live: { ...inRow, flexShrink: 1, gap: 8, maxWidth: 200 },
  dot: { square: 8, borderRadius: 4, backgroundColor: colors.muted },
  liveDot: { backgroundColor: colors.go },
  link: { ...inRow, gap: 8 },
  linkLabel: { ...text, color: colors.warm },
});
