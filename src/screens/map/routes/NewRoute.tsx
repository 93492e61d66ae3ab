import GripVertical from "lucide-react-native/icons/grip-vertical";
import X from "lucide-react-native/icons/x";
import { useState } from "react";
import { Text, View } from "react-native";
import Animated, { useAnimatedRef } from "react-native-reanimated";
import Sortable from "react-native-sortables";

import { colors } from "@/core/design/colors";
import { designStyles, bordered, inRow } from "@/core/design/designStyles";
import { useDesignScale } from "@/core/design/useDesignScale";
import { FADE_HEIGHT, FadedList } from "@/core/views/FadedList";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { EmptyState } from "@/core/views/waiting/EmptyState";
import { useTranslation } from "@/texts";

import { NumberDisc } from "../NumberDisc";
import type { RoutePoint } from "./useRouteDraft";

type NewRouteProps = {
  points: RoutePoint[];
  onReorder: (points: RoutePoint[]) => void;
  onRemove: (point: RoutePoint) => void;
};

/** The points of a route in the order of the visit. A long press starts to drag a point. */
export function NewRoute({ points, onReorder, onRemove }: NewRouteProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { scaledHeight } = useDesignScale();
  const [held, setHeld] = useState<string>();
  const scrolling = useAnimatedRef<Animated.ScrollView>();
  if (points.length === 0)
    return <EmptyState style={styles.empty} title={t("map.RouteCreate.emptyStateTitle")} color={colors.body} />;
  return (
    <FadedList style={styles.list}>
      <Animated.ScrollView ref={scrolling} contentContainerStyle={styles.rows} showsVerticalScrollIndicator={false}>
        <Sortable.Grid
          columns={1}
          rowGap={scaledHeight(12)}
          data={points}
          keyExtractor={({ key }) => key}
          activeItemScale={0.95}
          inactiveItemOpacity={1}
          enableActiveItemSnap={false}
          overDrag="vertical"
          scrollableRef={scrolling}
          onDragStart={({ key }) => setHeld(key)}
          onDragEnd={({ data }) => {
            setHeld(undefined);
            onReorder(data);
          }}
          renderItem={({ item: point }) => (
            <View style={[styles.row, point.key === held && styles.held]}>
              <Icon of={GripVertical} size={24} color={colors.muted} />
              <NumberDisc number={points.indexOf(point) + 1} isOnMap />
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
    </FadedList>
  );
}

const useStyles = designStyles({
  empty: { backgroundColor: "transparent" },
  list: { flex: 1 },
  rows: { paddingBottom: FADE_HEIGHT },
  row: {
    ...bordered,
    ...inRow,
    height: 60,
    gap: 16,
    paddingHorizontal: 16,
    borderRadius: 12,
    backgroundColor: colors.surface,
  },
  held: { backgroundColor: colors.control },
  name: { flex: 1, fontSize: 20, lineHeight: 28, color: colors.text },
  remove: { square: 24 },
});
