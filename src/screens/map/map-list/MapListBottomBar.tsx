import MapPin from "lucide-react-native/icons/map-pin";
import Route from "lucide-react-native/icons/route";
import Settings2 from "lucide-react-native/icons/settings-2";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { at, designStyles, inRow } from "@/core/design/designStyles";
import { LinkButton } from "@/core/views/controls/LinkButton";
import { type Drawing, Icon } from "@/core/views/Icon";
import { Panel } from "@/core/views/Panel";
import { useTranslation } from "@/texts";

type MapListBottomBarProps = {
  navigationPoints: number;
  routes: number;
  onManageNavigationPoints: () => void;
  onManageRoutes: () => void;
};

/** The number of guide points and routes on a map, with buttons that lead to them. */
export function MapListBottomBar({ navigationPoints, routes, ...on }: MapListBottomBarProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const panel = (icon: Drawing, label: string, count: number, onManage: () => void) => (
    <Panel style={styles.panel}>
      <Text style={styles.label}>{label}</Text>
      <Icon of={icon} size={22} />
      <Text style={styles.count}>{count}</Text>
      <LinkButton
        style={styles.link}
        icon={Settings2}
        label={t("common.manage")}
        isLarge
        color={colors.warm}
        onPress={onManage}
      />
    </Panel>
  );
  return (
    <View style={styles.bar}>
      {panel(MapPin, t("map.mapList.navigationPoint"), navigationPoints, on.onManageNavigationPoints)}
      {panel(Route, t("map.mapList.route"), routes, on.onManageRoutes)}
    </View>
  );
}

const useStyles = designStyles({
  bar: { ...at(498, 716, 758, 60), flexDirection: "row", gap: 12 },
  panel: { ...inRow, flex: 1, height: 60, gap: 8, paddingHorizontal: 20 },
  label: { fontSize: 18, lineHeight: 26, color: colors.muted },
  count: { fontSize: 22, lineHeight: 30, fontWeight: "600", color: colors.text },
  link: { marginLeft: "auto" },
});
