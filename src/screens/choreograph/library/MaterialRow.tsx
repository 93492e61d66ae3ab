import type { ReactNode } from "react";
import { Text, View } from "react-native";
import { type GestureType, GestureDetector } from "react-native-gesture-handler";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Touchable } from "@/core/views/Touchable";

type MaterialRowProps = {
  name: string;
  duration?: string;
  /** Stands before the name. */
  mark: ReactNode;
  drag: GestureType;
  isHeld: boolean;
  onPress: () => void;
  /** Its buttons. */
  children: ReactNode;
};

/** A piece of material: a press plays it, a long one takes it along. */
export function MaterialRow({ name, duration, mark, drag, isHeld, onPress, children }: MaterialRowProps) {
  const styles = useStyles();
  return (
    <GestureDetector gesture={drag} touchAction="pan-y">
      <View style={[styles.row, isHeld && styles.held]}>
        {mark}
        <Touchable style={styles.about} aria-label={name} onPress={onPress}>
          <Text style={styles.name} numberOfLines={1}>
            {name}
          </Text>
          {!!duration && <Text style={styles.duration}>{duration}</Text>}
        </Touchable>
        {children}
      </View>
    </GestureDetector>
  );
}

const useStyles = designStyles({
  row: {
    height: 98,
    flexDirection: "row",
    alignItems: "center",
    gap: 16,
    paddingLeft: 16,
    paddingRight: 20,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: "#F5F5F50D",
    backgroundColor: colors.surface,
  },
  held: { opacity: 0.4 },
  about: { flex: 1, height: 96, flexDirection: "row", alignItems: "center", gap: 10, marginRight: -8 },
  name: { flexShrink: 1, fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
  duration: { fontSize: 18, lineHeight: 28, fontVariant: ["tabular-nums"], color: colors.muted },
});
