import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Touchable } from "@/core/views/Touchable";
import { EmptyState } from "@/core/views/waiting/EmptyState";
import { useTranslation } from "@/texts";

import { openWifiSettings } from "../openWifiSettings";

/** In the place of the list, while no robot is connected: what to look at. */
export function NoRobots() {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <EmptyState style={styles.area} title={t("swarm.executeDevice.noConnectableRobots")}>
      <View style={styles.tips}>
        <Text style={styles.tip}>{t("swarm.executeDevice.emptyTipConnectDevices")}</Text>
        <View style={styles.row}>
          <Text style={styles.tip}>{t("swarm.executeDevice.emptyTipConnectTablet")}</Text>
          <Touchable role="link" hitSlop={12} onPress={openWifiSettings}>
            <Text style={styles.link}>{t("swarm.common.goConnect")}</Text>
          </Touchable>
        </View>
        <Text style={styles.tip}>{t("swarm.executeDevice.emptyTipRefresh")}</Text>
      </View>
    </EmptyState>
  );
}

const useStyles = designStyles({
  area: { position: "absolute", left: 24, right: 24, top: 152, bottom: 60, backgroundColor: "transparent" },
  tips: { marginTop: 24, gap: 8 },
  row: { flexDirection: "row", gap: 8 },
  tip: { flexShrink: 1, fontSize: 18, lineHeight: 26, color: colors.body },
  link: { fontSize: 18, lineHeight: 26, fontWeight: "500", color: colors.warm },
});
