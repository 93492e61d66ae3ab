import { ScrollView, Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { centered, designStyles, inRow } from "@/core/design/designStyles";
import { DialogCard } from "@/core/overlays/DialogCard";
import { DialogFooter } from "@/core/overlays/DialogFooter";
import { FADE_HEIGHT, FadedList } from "@/core/views/FadedList";
import { useTranslation } from "@/texts";

import { MapArea } from "../area/MapArea";
import { useMapParams } from "../mapScreens";
import { NumberDisc } from "../NumberDisc";
import { placeInRoute, routeMarkersOf, routesOf, stationNameOf } from "../tasks/robotTask";
import { useMapTasks } from "../tasks/useMapTasks";

type DetailModalProps = { routeId: string; onClose: () => void };

/** A route on its map, and its guide points in order. */
export function DetailModal({ routeId, onClose }: DetailModalProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { mapId } = useMapParams();
  const { tasks = [], isReading } = useMapTasks();
  const route = routesOf(tasks).find(({ name }) => name === routeId);
  const goals = (!isReading && route?.goals) || [];
  const note = (text: string) => <Text style={styles.note}>{isReading ? t("common.loading") : text}</Text>;
  return (
    <DialogCard
      isOpen
      title={t("map.RouteList.routeDetail.title")}
      hasCross
      width={760}
      minHeight={700}
      onClose={onClose}
    >
      <View style={styles.body}>
        {route && !isReading ? (
          <MapArea style={styles.map} mapId={mapId} defaultPoints={routeMarkersOf(goals)} />
        ) : (
          <View style={[styles.map, styles.noMap]}>{note(t("map.RouteList.routeDetail.noData"))}</View>
        )}
        <Text style={styles.heading}>{t("map.RouteList.routeDetail.route")}</Text>
        {goals.length === 0 && note(t("map.RouteList.routeDetail.noStation"))}
        <FadedList style={styles.list} background={colors.dialogFoot}>
          <ScrollView contentContainerStyle={styles.rows}>
            {goals.map((goal, i) => (
              <View key={i} style={[styles.row, i < goals.length - 1 && styles.divided]}>
                <NumberDisc number={placeInRoute(goal) + 1} isOnMap />
                <Text style={styles.name} numberOfLines={1}>
                  {stationNameOf(goal)}
                </Text>
              </View>
            ))}
          </ScrollView>
        </FadedList>
      </View>
      <DialogFooter buttons={[{ label: t("map.RouteList.routeDetail.close"), onPress: onClose, color: colors.text }]} />
    </DialogCard>
  );
}

const useStyles = designStyles({
  body: { flex: 1, paddingTop: 16, paddingHorizontal: 24 },
  map: { height: 400 },
  noMap: { ...centered, borderRadius: 16, backgroundColor: colors.surface },
  heading: { marginTop: 16, marginBottom: 8, fontSize: 16, lineHeight: 24, fontWeight: "500", color: colors.body },
  note: { fontSize: 18, lineHeight: 26, textAlign: "center", color: colors.body },
  list: { flex: 1 },
  rows: { paddingBottom: FADE_HEIGHT },
  row: { ...inRow, minHeight: 48, gap: 16 },
  divided: { borderBottomWidth: 1, borderColor: colors.pressed },
  name: { flex: 1, fontSize: 20, lineHeight: 28, color: colors.text },
});
