import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { WifiMark } from "@/core/views/marks/WifiMark";

import { useRobotStore } from "../useRobotStore";
import { useWifiSignal } from "./useWifiSignal";

/** The tablet's signal, dim when the robot is on no Wi-Fi, and with a warning when that does not reach the internet. */
export function RobotWifiMark({ isRobotOn }: { isRobotOn?: boolean }) {
  const styles = useStyles();
  const isConnected = useRobotStore(({ robot }) => robot.isConnected);
  const isOnline = useRobotStore(({ robot }) => robot.internetOnline === "1");
  const { level = 3 } = useWifiSignal({ enabled: isConnected });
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

const useStyles = designStyles({
  warning: {
    position: "absolute",
    right: -2,
    bottom: 0,
    square: 12,
    alignItems: "center",
    justifyContent: "center",
    borderRadius: 6,
    backgroundColor: colors.warm,
  },
  mark: { fontSize: 10, lineHeight: 12, fontWeight: "700", color: colors.ground },
});
