import { useState } from "react";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { centered, designStyles } from "@/core/design/designStyles";
import { WifiMark } from "@/core/views/marks/WifiMark";
import { phoneWifi } from "@/platform/phoneWifi";

import { useRepeated } from "../useRepeated";
import { useRobotStore } from "../useRobotStore";
import { rssiToLevel } from "../wifi/networks";

const READING_MS = 5_000;

/**
 * The strength of the tablet's Wi-Fi signal. The mark is dimmed if the robot has no Wi-Fi, and has an exclamation mark
 * if the robot's Wi-Fi has no internet access.
 */
export function WifiStatusMark({ isRobotOn }: { isRobotOn?: boolean }) {
  const styles = useStyles();
  const isConnected = useRobotStore(({ robot }) => robot.isConnected);
  const isOnline = useRobotStore(({ robot }) => robot.internetOnline === "1");
  const level = useWifiSignal(isConnected);
  return (
    <View>
      <WifiMark arcs={level} isOff={!isConnected || isRobotOn === false} />
      {isConnected && isRobotOn && !isOnline && (
        <View style={styles.warning} pointerEvents="none">
          <Text style={styles.mark}>!</Text>
        </View>
      )}
    </View>
  );
}

/** The strength as a level from 0 to 3. An unreadable signal counts as good. */
function useWifiSignal(enabled: boolean) {
  const [level, setLevel] = useState(3);
  const read = () => phoneWifi.signalStrength().then(rssiToLevel, () => 3);
  useRepeated(async () => setLevel(await read()), READING_MS, enabled);
  return level;
}

const useStyles = designStyles({
  warning: {
    ...centered,
    position: "absolute",
    right: -2,
    bottom: 0,
    square: 12,
    borderRadius: 6,
    backgroundColor: colors.warm,
  },
  mark: { fontSize: 10, lineHeight: 12, fontWeight: "700", color: colors.background },
});
