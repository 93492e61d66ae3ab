import GripVertical from "lucide-react-native/icons/grip-vertical";
import X from "lucide-react-native/icons/x";
import { Text, View } from "react-native";
import Animated, { useAnimatedRef } from "react-native-reanimated";
import Sortable from "react-native-sortables";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { useDesignScale } from "@/core/design/useDesignScale";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { EmptyState } from "@/core/views/waiting/EmptyState";
import { useTranslation } from "@/texts";

import type { RoutePoint } from "./useRouteDraft";

type NewRouteProps = {
  points: RoutePoint[];
  onReorder: (points: RoutePoint[]) => void;
  onRemove: (point: RoutePoint) => void;
};

/** The points of a route in the order of the visit; a long press picks one up. */
export function NewRoute({ points, onReorder, onRemove }: NewRouteProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { scaledHeight } = useDesignScale();
  const scrolling = useAnimatedRef<Animated.ScrollView>();
  if (points.length === 0) return <EmptyState style={styles.empty} title={t("map.RouteCreate.emptyStateTitle")} />;
  return (
    <Animated.ScrollView ref={scrolling} style={styles.list} showsVerticalScrollIndicator={false}>
      <Sortable.Grid
        columns={1}
        rowGap={scaledHeight(12)}
        data={points}
        keyExtractor={({ name }) => name}
        activeItemScale={0.95}
        scrollableRef={scrolling}
        onDragEnd={({ data }) => onReorder(data)}
        renderItem={({ item: point }) => (
          <View style={styles.row}>
            <Icon of={GripVertical} size={24} color={colors.muted} />
            <Text style={styles.order}>{points.indexOf(point) + 1}</Text>
            <Text style={styles.name} numberOfLines={1}>
              {point.name}
            </Text>
            <Touchable
              style={styles.remove}
              aria-label={t("common.delete")}
              hitSlop={12}
              onPress={() => onRemove(point)}
            >
              <Icon of={X} size={24} color={colors.body} />
            </Touchable>
          </View>
        )}
      />
    </Animated.ScrollView>
  );
}

const useStyles = designStyles({
  empty: { backgroundColor: "transparent" },
  list: { flex: 1 },
  row: {
    height: 60,
    flexDirection: "row",
    alignItems: "center",
    gap: 16,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: colors.edge,
    backgroundColor: colors.surface,
  },
  order: { minWidth: 24, fontSize: 20, lineHeight: 28, fontVariant: ["tabular-nums"], color: colors.muted },
  name: { flex: 1, fontSize: 20, lineHeight: 28, color: colors.text },
  remove: { square: 24 },
});
