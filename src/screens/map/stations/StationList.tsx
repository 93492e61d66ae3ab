import { useTranslation } from "@/texts";

import { TaskList } from "../tasks/TaskList";

export function StationList() {
  const { t } = useTranslation();
  return (
    <TaskList
      kind="waypoint"
      title={t("map.stationList.addStation")}
      confirmation={t("map.stationList.confirmDeleteStation")}
      actions={["edit", "view", "remove"]}
    />
  );
}
