import MapPin from "lucide-react-native/icons/map-pin";
import { useState } from "react";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Screen } from "@/core/views/Screen";
import { useTranslation } from "@/texts";

import { openMapRoute, useMapParams } from "../mapRoutes";
import { Row } from "../Row";
import { RowList } from "../RowList";
import { routesOf } from "../tasks/robotTask";
import { useDeleteTask } from "../tasks/useDeleteTask";
import { useTasks } from "../tasks/useTasks";
import { DetailModal } from "./DetailModal";

/** The routes of the map that the robot has loaded. */
export function RouteList() {
  const styles = useStyles();
  const { t } = useTranslation();
  const { mapId } = useMapParams();
  const { tasks = [], load } = useTasks();
  const deleting = useDeleteTask({ mapId, content: t("map.RouteList.confirmDeleteRoute"), onDeleted: load });
  const [viewed, setViewed] = useState<string>();
  const title = t("map.RouteList.addRoute");
  const routes = routesOf(tasks).map((route, i) => ({ ...route, id: route.name || `route-${i}` }));
  return (
    <Screen title={title}>
      <RowList
        addTitle={title}
        onAdd={() => openMapRoute("/(map)/RouteCreate", { type: "add", mapId })}
        items={routes}
        renderRow={({ id, name, goals }, i) => (
          <Row
            number={i + 1}
            name={name}
            actions={{
              view: () => setViewed(id),
              edit: () => openMapRoute("/(map)/RouteCreate", { type: "edit", id, mapId }),
              remove: () => deleting.askToDelete(id),
            }}
          >
            <View style={styles.points}>
              <Text style={styles.label}>{t("map.RouteList.guidePoint")}</Text>
              <Icon of={MapPin} size={22} />
              <Text style={styles.count}>{goals.length}</Text>
            </View>
          </Row>
        )}
      />
      {deleting.question}
      {viewed !== undefined && <DetailModal routeId={viewed} mapId={mapId} onClose={() => setViewed(undefined)} />}
    </Screen>
  );
}

const useStyles = designStyles({
  points: { flexDirection: "row", alignItems: "center", gap: 8 },
  label: { fontSize: 18, lineHeight: 26, color: colors.muted },
  count: { minWidth: 28, fontSize: 20, lineHeight: 28, fontWeight: "600", color: colors.text },
});
