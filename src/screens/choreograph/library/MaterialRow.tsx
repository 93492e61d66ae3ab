import { type ReactNode, useEffect } from "react";
import { Text, View } from "react-native";
import { GestureDetector } from "react-native-gesture-handler";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Touchable } from "@/core/views/Touchable";

import type { Material, MaterialDrag } from "../drag/useMaterialDrag";

type MaterialRowProps = {
  material: Material;
  name: string;
  duration?: string;
  /** Stands before the name. */
  mark: ReactNode;
  drag: MaterialDrag;
  onPress: () => void;
  /** Its buttons. */
  children: ReactNode;
};

/** A piece of material: a press plays it, a long one takes it along. */
export function MaterialRow({ material, name, duration, mark, drag, onPress, children }: MaterialRowProps) {
  const styles = useStyles();
  const { held, gestureFor, letGo } = drag;
  useEffect(() => letGo, [letGo]);
  return (
    <GestureDetector gesture={gestureFor(material)} touchAction="pan-y">
      <View style={[styles.row, held?.material.item === material.item && styles.held]}>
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
