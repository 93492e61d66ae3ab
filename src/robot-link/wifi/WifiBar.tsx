import type { ReactNode } from "react";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { WifiMark } from "@/core/views/marks/WifiMark";

import { rssiToLevel, type ScannedNetwork } from "./networks";

export function WifiBar({ network, children }: { network: ScannedNetwork; children?: ReactNode }) {
  const styles = useStyles();
  return (
    <View style={styles.bar}>
      <WifiMark arcs={rssiToLevel(network.level)} />
      <Text style={styles.name} numberOfLines={1}>
        {network.SSID}
      </Text>
      {children}
    </View>
  );
}

const useStyles = designStyles({
  bar: { ...inRow, height: 60, gap: 12, paddingHorizontal: 20, borderRadius: 12, backgroundColor: colors.raised },
  name: { flexShrink: 1, fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
});
