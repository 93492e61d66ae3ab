import type { ReactNode } from "react";
import { ScrollView, View } from "react-native";

import { formatUsageDuration } from "@/core/dates";
import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { QuietButton } from "@/core/views/controls/QuietButton";
import { FADE_HEIGHT, FadedList } from "@/core/views/FadedList";
import { BatteryMark } from "@/core/views/marks/BatteryMark";
import { WifiMark } from "@/core/views/marks/WifiMark";
import { useRobotStore } from "@/robot-link";
import type { BoundRobot } from "@/robot-link/binding";
import { useTranslation } from "@/texts";

import { DetailCard, DetailRow, DetailValue } from "./DetailCard";
import { FirmwareCard } from "./FirmwareCard";
import { useUnbinding } from "./useUnbinding";

type RobotDetailsProps = {
  /** Missing while the list is loading. */
  robot?: BoundRobot;
  onUnbound: () => void;
};

/** What the cloud knows about a robot. The connected robot reports its battery and firmware itself. */
export function RobotDetails({ robot, onUnbound }: RobotDetailsProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  // Stays true while the link is lost, since the app tries to reconnect to this robot.
  const isConnected = useRobotStore((state) => state.robot.accid === robot?.sn);
  const reportedBattery = useRobotStore((state) => state.robot.battery);
  const battery = percentOf(isConnected ? reportedBattery : robot?.battery_level);
  const { askToUnbind, confirmDialog } = useUnbinding(onUnbound);
  const usage = formatUsageDuration(robot?.usage_duration, {
    formatUnit: (unit, count, value) => t(`profile.deviceManage.durationUnits.${unit}`, { count, value }),
  });
  return (
    <FadedList style={styles.details}>
      <ScrollView contentContainerStyle={[styles.content, !robot && styles.waiting]}>
        <DetailCard>
          <DetailRow label={t("profile.deviceManage.deviceStatus")}>
            <Level mark={<WifiMark arcs={3} />} percent={percentOf(robot?.wifi_signal)} />
            {robot?.status === "online" && <Level mark={<BatteryMark percent={battery} />} percent={battery} />}
          </DetailRow>
          <DetailRow label="SN" value={robot?.sn || "—"} />
          <DetailRow label={t("profile.deviceManage.usageDuration")} value={usage} />
        </DetailCard>
        <FirmwareCard isConnected={isConnected} versionInCloud={robot?.firmware_ver} />
        <QuietButton
          label={t("profile.deviceManage.unbind")}
          color={isConnected ? colors.stopText : colors.muted}
          onPress={() => askToUnbind(robot?.sn)}
        />
        {confirmDialog}
      </ScrollView>
    </FadedList>
  );
}

/** NaN if the level is unknown, which is not the same as 0%. */
const percentOf = (level?: string | number) => Math.round(parseFloat(String(level)));

function Level({ mark, percent }: { mark: ReactNode; percent: number }) {
  const styles = useStyles();
  return (
    <View style={styles.level}>
      {mark}
      <DetailValue>{`${Number.isNaN(percent) ? "—" : percent}%`}</DetailValue>
    </View>
  );
}

const useStyles = designStyles({
  details: { position: "absolute", left: 616, right: 24, top: 96, bottom: 0 },
  content: { gap: 16, paddingBottom: FADE_HEIGHT },
  waiting: { opacity: 0.3 },
  level: { ...inRow, gap: 6 },
});
