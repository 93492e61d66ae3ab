import { Screen } from "@/core/views/Screen";
import { useTranslation } from "@/texts";

import { openMapRoute, useMapParams } from "../mapRoutes";
import { Row } from "../Row";
import { RowList } from "../RowList";
import { stationsOf } from "../tasks/robotTask";
import { useDeleteTask } from "../tasks/useDeleteTask";
import { useTasks } from "../tasks/useTasks";

/** The guide points of the map that the robot has loaded. */
export function StationList() {
  const { t } = useTranslation();
  const { mapId } = useMapParams();
  const { tasks = [], load } = useTasks();
  const deleting = useDeleteTask({ mapId, content: t("map.stationList.confirmDeleteStation"), onDeleted: load });
  const title = t("map.stationList.addStation");
  return (
    <Screen title={title}>
      <RowList
        addTitle={title}
        onAdd={() => openMapRoute("/(map)/StationCreate", { type: "add", mapId })}
        items={stationsOf(tasks)}
        renderRow={({ name }, i) => (
          <Row
            number={i + 1}
            isOnMap
            name={name}
            actions={{
              edit: () => openMapRoute("/(map)/StationCreate", { type: "edit", id: name, mapId }),
              view: () => openMapRoute("/(map)/StationCreate", { type: "view", id: name, mapId }),
              remove: () => deleting.askToDelete(name),
            }}
          />
        )}
      />
      {deleting.question}
    </Screen>
  );
}
