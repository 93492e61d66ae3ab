import MapPin from "lucide-react-native/icons/map-pin";
import { useState } from "react";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { useTranslation } from "@/texts";

import { TaskList } from "../tasks/TaskList";
import { DetailModal } from "./DetailModal";

export function RouteList() {
  const styles = useStyles();
  const { t } = useTranslation();
  const [viewed, setViewed] = useState<string>();
  return (
    <TaskList
      kind="route"
      title={t("map.RouteList.addRoute")}
      confirmation={t("map.RouteList.confirmDeleteRoute")}
      actions={["view", "edit", "remove"]}
      onView={setViewed}
      details={({ goals }) => (
        <View style={styles.points}>
          <Text style={styles.label}>{t("map.RouteList.guidePoint")}</Text>
          <Icon of={MapPin} size={22} />
          <Text style={styles.count}>{goals.length}</Text>
        </View>
      )}
    >
      {viewed !== undefined && <DetailModal routeId={viewed} onClose={() => setViewed(undefined)} />}
    </TaskList>
  );
}

const useStyles = designStyles({
  points: { ...inRow, gap: 8 },
  label: { fontSize: 18, lineHeight: 26, color: colors.muted },
  count: { minWidth: 28, fontSize: 20, lineHeight: 28, fontWeight: "600", color: colors.text },
});
