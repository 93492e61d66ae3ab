import Trash2 from "lucide-react-native/icons/trash-2";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { at, centered, designStyles, bordered } from "@/core/design/designStyles";
import { LoadingModal } from "@/core/overlays/LoadingModal";
import { Icon } from "@/core/views/Icon";
import { Panel } from "@/core/views/Panel";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import { MapArea } from "../area/MapArea";
import { EmptyList } from "../EmptyList";
import { MappingPicture } from "../MappingPicture";
import { MapListBottomBar } from "./MapListBottomBar";
import { MapListSidebar } from "./MapListSidebar";
import { useMapList } from "./useMapList";

/** The robot's maps. This is part of another screen, which has the header. */
export function MapListScreen() {
  const styles = useStyles();
  const { t } = useTranslation();
  const list = useMapList();
  if (list.maps.length === 0) return <EmptyList onPress={list.create} />;
  return (
    <>
      <MapListSidebar
        maps={list.maps}
        selectedMapId={list.selected}
        onSelectMap={list.choose}
        onCreateMap={list.create}
      />
      <MapListHeader mapName={list.shown} onDelete={() => void list.remove()} />
      {list.selected ? (
        <MapArea style={styles.map} mapId={list.selected} defaultPoints={list.markers} />
      ) : (
        <View style={[styles.map, styles.noMap]}>
          <MappingPicture style={styles.survey} />
          <Text style={styles.noMapText}>{t("map.mapList.noMapImage")}</Text>
        </View>
      )}
      <MapListBottomBar
        navigationPoints={list.stationCount}
        routes={list.routeCount}
        onManageNavigationPoints={() => list.manage("/(map)/StationList")}
        onManageRoutes={() => list.manage("/(map)/RouteList")}
      />
      {list.confirmDialog}
      <LoadingModal visible={list.isActivating} />
    </>
  );
}

function MapListHeader({ mapName, onDelete }: { mapName: string; onDelete: () => void }) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <View style={styles.header}>
      <Panel style={styles.name}>
        <Text style={styles.nameText} numberOfLines={1}>
          {mapName}
        </Text>
      </Panel>
      <Touchable aria-label={t("common.delete")} onPress={onDelete}>
        <Panel style={styles.bin}>
          <Icon of={Trash2} size={24} />
        </Panel>
      </Touchable>
    </View>
  );
}

const useStyles = designStyles({
  header: { ...at(498, 96, 758, 60), flexDirection: "row", gap: 12 },
  name: { flex: 1, height: 60, justifyContent: "center", paddingHorizontal: 20 },
  nameText: { fontSize: 22, lineHeight: 30, fontWeight: "600", color: colors.text },
  bin: { ...centered, width: 60, height: 60 },
  map: at(498, 172, 758, 528),
  noMap: { ...bordered, alignItems: "center", paddingTop: 84, borderRadius: 16, backgroundColor: colors.well },
  survey: { width: 756, height: 295 },
  noMapText: { fontSize: 20, lineHeight: 28, color: colors.muted },
});
