import { useEffect, useRef } from "react";
import { Image, ScrollView, Text, View } from "react-native";

import noWifi from "@/assets/device/no-wifi.webp";
import { colors } from "@/core/design/colors";
import { centered, designStyles, inRow } from "@/core/design/designStyles";
import { FADE_HEIGHT, FadedList } from "@/core/views/FadedList";
import { LoadingState } from "@/core/views/waiting/LoadingState";
import { useTranslation } from "@/texts";

import { RescanButton } from "./RescanButton";
import type { WifiPicker } from "./useWifiPicker";
import { WifiRow } from "./WifiRow";

type WifiListProps = {
  wifi: Pick<WifiPicker, "networks" | "isScanning" | "rescan" | "choose">;
  title?: string;
  /** Marks the networks whose password is saved. */
  marksSaved?: boolean;
  /** The network that the robot is connected to. */
  connectedSsid?: string | null;
  /** The ends of the list fade into this colour. */
  background?: string;
};

/** The networks to choose from. The list fills its parent. */
export function WifiList({
  wifi,
  title,
  marksSaved = true,
  connectedSsid,
  background = colors.dialogFoot,
}: WifiListProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { networks, isScanning } = wifi;
  const isEmpty = networks.length === 0;
  const list = useRef<ScrollView>(null);
  useEffect(() => list.current?.scrollTo({ y: 0 }), [networks]);
  return (
    <View style={styles.area}>
      <View style={styles.header}>
        <Text style={styles.title}>{title}</Text>
        <RescanButton label={t("common.components.networkSettings.rescan")} isBusy={isScanning} onPress={wifi.rescan} />
      </View>
      {isEmpty && isScanning ? (
        <LoadingState style={styles.empty} />
      ) : isEmpty ? (
        <View style={styles.empty}>
          <Image style={styles.noWifi} source={noWifi} />
          <Text style={styles.emptyText}>{t("common.components.networkSettings.empty")}</Text>
        </View>
      ) : (
        <FadedList style={styles.list} background={background}>
          <ScrollView ref={list} contentContainerStyle={styles.rows}>
            {networks.map((network) => (
              <WifiRow
                key={network.BSSID}
                network={network}
                marksSaved={marksSaved}
                connectedSsid={connectedSsid}
                onPress={() => wifi.choose(network)}
              />
            ))}
          </ScrollView>
        </FadedList>
      )}
    </View>
  );
}

const useStyles = designStyles({
  area: { flex: 1, alignSelf: "stretch" },
  header: { ...inRow, height: 48, justifyContent: "space-between" },
  title: { fontSize: 20, lineHeight: 28, color: colors.body },
  empty: { ...centered, flex: 1, gap: 12 },
  noWifi: { square: 128 },
  emptyText: { fontSize: 20, lineHeight: 28, color: colors.body },
  list: { flex: 1 },
  rows: { gap: 8, paddingBottom: FADE_HEIGHT },
});
