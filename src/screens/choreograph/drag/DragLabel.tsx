import { LinearGradient } from "expo-linear-gradient";
import Music from "lucide-react-native/icons/music";
import { StyleSheet, Text, useWindowDimensions } from "react-native";
import Animated, { type SharedValue, useAnimatedStyle, useSharedValue } from "react-native-reanimated";

import { WorkThumbnail } from "@/content/browse/WorkThumbnail";
import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { useDesignScale } from "@/core/design/useDesignScale";
import { Icon } from "@/core/views/Icon";
import { useTranslation } from "@/texts";

import type { Material } from "./useMaterialDrag";

type DragLabelProps = { material: Material; isOver: boolean; finger: SharedValue<{ x: number; y: number }> };

/** A label with the name of the dragged material. The label follows the finger. */
export function DragLabel({ material, isOver, finger }: DragLabelProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { scaledWidth, scaledHeight } = useDesignScale();
  const window = useWindowDimensions();
  const width = useSharedValue(0);
  const { kind, work } = material;
  const isMusic = kind === "music";
  const [aside, above] = [scaledWidth(8), scaledHeight(isMusic ? 28 : 64)];
  const place = useAnimatedStyle(() => ({
    transform: [
      { translateX: Math.max(0, Math.min(finger.get().x + aside, window.width - width.get() - aside)) },
      { translateY: finger.get().y - above },
    ],
  }));
  return (
    <Animated.View
      style={[styles.label, !isMusic && styles.card, place]}
      onLayout={({ nativeEvent }) => width.set(nativeEvent.layout.width)}
    >
      <LinearGradient
        style={[StyleSheet.absoluteFill, styles.surface, !isMusic && styles.cardSurface]}
        colors={[colors.pressed, colors.control]}
      />
      {isMusic ? <Icon of={Music} size={20} color="#18E1D3" /> : <WorkThumbnail style={styles.video} work={work} />}
      <Text style={styles.name} numberOfLines={1}>
        {work.name}
      </Text>
      {!isMusic && <Text style={styles.hint}>{work.duration}</Text>}
      {isOver && <Text style={[styles.hint, styles.drop]}>{t("choreograph.timeline.dropHint")}</Text>}
    </Animated.View>
  );
}

const useStyles = designStyles({
  label: {
    ...inRow,
    position: "absolute",
    left: 0,
    top: 0,
    height: 44,
    gap: 10,
    paddingHorizontal: 18,
    pointerEvents: "none",
  },
  card: { height: 66, minWidth: 360, maxWidth: 560, paddingLeft: 8 },
  surface: { borderWidth: 1, borderRadius: 22, borderColor: "#F5F5F533" },
  cardSurface: { borderRadius: 12 },
  video: { width: 88, height: 50 },
  name: { flexShrink: 1, maxWidth: 210, fontSize: 16, lineHeight: 24, fontWeight: "500", color: colors.text },
  hint: { flexShrink: 0, fontSize: 14, lineHeight: 20, fontVariant: ["tabular-nums"], color: "#D5D9E2" },
  drop: { marginLeft: "auto" },
});
