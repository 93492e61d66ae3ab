import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { at, designStyles } from "@/core/design/designStyles";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { LoadingModal } from "@/core/overlays/LoadingModal";
import { EmptyState } from "@/core/views/waiting/EmptyState";
import { useTranslation } from "@/texts";

import { MapArea } from "../area/MapArea";
import { PlusButton } from "../PlusButton";
import { Survey } from "../Survey";
import { MapListBottomBar } from "./MapListBottomBar";
import { MapListHeader } from "./MapListHeader";
import { MapListSidebar } from "./MapListSidebar";
import { useMapList } from "./useMapList";

/** The robot's maps, below the bar of whichever screen shows them. */
export function MapListScreen() {
  const styles = useStyles();
  const { t } = useTranslation();
  const list = useMapList();
  if (list.maps.length === 0) {
    return (
      <View style={styles.empty}>
        <PlusButton style={styles.plus} title={t("map.mapList.createMap")} onPress={list.create} />
        <EmptyState style={styles.nothing} />
      </View>
    );
  }
  return (
    <>
      <MapListSidebar
        maps={list.maps}
        selectedMapId={list.selected}
        onSelectMap={list.choose}
        onCreateMap={list.create}
      />
      <MapListHeader mapName={list.shown} onDelete={list.askToDelete} />
      {list.selected ? (
        <MapArea style={styles.map} mapId={list.selected} defaultPoints={list.markers} />
      ) : (
        <View style={[styles.map, styles.noMap]}>
          <Survey style={styles.survey} />
          <Text style={styles.noMapText}>{t("map.mapList.noMapImage")}</Text>
        </View>
      )}
      <MapListBottomBar
        navigationPoints={list.stationCount}
        routes={list.routeCount}
        onManageNavigationPoints={() => list.manage("/(map)/StationList")}
        onManageRoutes={() => list.manage("/(map)/RouteList")}
      />
      <ConfirmDialog
        isOpen={list.doomed !== undefined}
        title={t("common.alert")}
        content={t("map.mapList.deleteMapConfirm")}
        confirmText={t("common.delete")}
        onCancel={list.keep}
        onConfirm={list.remove}
      />
      <LoadingModal visible={list.isActivating} />
    </>
  );
}

const useStyles = designStyles({
  empty: { ...at(340, 200, 600, 400), gap: 24 },
  plus: { alignSelf: "stretch" },
  nothing: { backgroundColor: "transparent" },
  map: at(498, 172, 758, 528),
  noMap: {
    alignItems: "center",
    paddingTop: 84,
    borderWidth: 1,
    borderRadius: 16,
    borderColor: colors.edge,
    backgroundColor: colors.well,
  },
  survey: { width: 756, height: 295 },
  noMapText: { fontSize: 20, lineHeight: 28, color: colors.muted },
});
