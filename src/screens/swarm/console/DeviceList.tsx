import { ScrollView, Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { useTranslation } from "@/texts";

import { useLanDeviceStore } from "../fleet/useLanDeviceStore";

/** Every host that was found, connected or not. */
export function DeviceList() {
  const styles = useStyles();
  const { t } = useTranslation();
  const devices = useLanDeviceStore((state) => state.devices);
  const counts = { connected: devices.filter(({ connected }) => connected).length, total: devices.length };
  return (
    <View style={styles.column}>
      <Text style={styles.title}>{t("swarm.temp.deviceListWithCount", counts)}</Text>
      <ScrollView style={styles.list} contentContainerStyle={styles.rows}>
        {devices.length === 0 && <Text style={styles.empty}>{t("swarm.temp.noDevices")}</Text>}
        {devices.map(({ ip, accid, connected }) => (
          <View key={ip} style={styles.row}>
            <View>
              <Text style={styles.name}>{accid || ip}</Text>
              {!!accid && <Text style={styles.address}>{ip}</Text>}
            </View>
            <View style={[styles.dot, connected && styles.live]} />
          </View>
        ))}
      </ScrollView>
    </View>
  );
}

const useStyles = designStyles({
  column: { flex: 1, gap: 16 },
  title: { height: 48, fontSize: 22, lineHeight: 48, fontWeight: "600", color: colors.text },
  list: { flex: 1, borderRadius: 12, backgroundColor: colors.well },
  rows: { gap: 4, padding: 12 },
  empty: { padding: 12, fontSize: 18, lineHeight: 26, color: colors.muted },
  row: {
    minHeight: 56,
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "space-between",
    paddingHorizontal: 16,
  },
  name: { fontSize: 18, lineHeight: 26, color: colors.text },
  address: { fontSize: 14, lineHeight: 20, color: colors.muted },
  dot: { square: 10, borderRadius: 5, backgroundColor: colors.stop },
  live: { backgroundColor: colors.go },
});
