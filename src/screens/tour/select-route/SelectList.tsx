import MapPin from "lucide-react-native/icons/map-pin";
import { Image, Text, View } from "react-native";

import guide from "@/assets/tour/guide.webp";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { MapButton } from "@/screens/map/MapButton";
import { Panel } from "@/screens/map/Panel";
import type { RobotTask } from "@/screens/map/tasks/robotTask";
import { useTranslation } from "@/texts";

type SelectListProps = { routes: RobotTask[]; onSelectRoute: (id: string) => void };

export function SelectList({ routes, onSelectRoute }: SelectListProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <View style={styles.list}>
      {routes.map(({ name, goals }, i) => (
        <Panel key={i} style={styles.card}>
          <Image style={styles.picture} source={guide} />
          <View style={styles.about}>
            <Text style={styles.name} numberOfLines={1}>
              {name}
            </Text>
            <View style={styles.points}>
              <Icon of={MapPin} size={18} color={colors.body} />
              <Text style={styles.count}>{t("map.routeRun.selectList.exhibitPoints", { count: goals.length })}</Text>
            </View>
          </View>
          <MapButton
            style={styles.button}
            label={t("map.routeRun.selectList.select")}
            onPress={() => onSelectRoute(name)}
          />
        </Panel>
      ))}
    </View>
  );
}

const useStyles = designStyles({
  list: { gap: 12, paddingBottom: 12 },
  card: { flexDirection: "row", alignItems: "center", gap: 20, padding: 12, paddingRight: 20 },
  picture: { width: 96, height: 74, borderRadius: 6 },
  about: { flex: 1, gap: 4 },
  name: { fontSize: 20, lineHeight: 28, fontWeight: "600", color: colors.text },
  points: { flexDirection: "row", alignItems: "center", gap: 6 },
  count: { fontSize: 16, lineHeight: 24, color: colors.body },
  button: { width: "auto", minWidth: 130, height: 48, paddingHorizontal: 24 },
});
