import { LinearGradient } from "expo-linear-gradient";
import Check from "lucide-react-native/icons/check";
import X from "lucide-react-native/icons/x";
import { useEffect, useRef } from "react";
import { Image, ScrollView, StyleSheet, Text, View, type ViewProps } from "react-native";

import { colors, gradients } from "@/core/design/colors";
import { at, designStyles } from "@/core/design/designStyles";
import { MainButton } from "@/core/views/controls/MainButton";
import { QuietButton } from "@/core/views/controls/QuietButton";
import { Icon } from "@/core/views/Icon";
import { LoadingImage } from "@/core/views/waiting/LoadingImage";
import { useTranslation } from "@/texts";

import { portraitOf } from "../portraits";
import { useRobotsTurns, type WifiConfigOutcome, type WifiConfigStatus } from "./useRobotsTurns";
import type { ChosenWifi } from "./WifiSelectionStep";

type WifiConfigurationProps = {
  wifi: ChosenWifi;
  devices: string[];
  onBack: () => void;
  onComplete: (outcome: WifiConfigOutcome) => void;
};

const COLUMNS = 3;

export function WifiConfigurationStep({ wifi, devices, onBack, onComplete }: WifiConfigurationProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { statuses, start, isRunning } = useRobotsTurns(devices, wifi, onComplete);
  // The list follows the robot in turn, with the row above it.
  const list = useRef<ScrollView>(null);
  const tops = useRef<number[]>([]);
  const inTurn = statuses.indexOf("configuring");
  useEffect(() => {
    if (inTurn >= 0) list.current?.scrollTo({ y: tops.current[inTurn - COLUMNS] ?? 0 });
  }, [inTurn]);
  return (
    <>
      <View style={styles.panel}>
        <LinearGradient style={StyleSheet.absoluteFill} colors={gradients.panel} />
        <Text style={styles.title} role="status">
          {t(isRunning ? "swarm.wifiConfiguration.configuring" : "swarm.wifiConfiguration.configTitle")}
        </Text>
        <ScrollView ref={list} contentContainerStyle={styles.grid}>
          {devices.map((name, i) => (
            <RobotCell
              key={i}
              name={name}
              status={statuses[i] ?? "idle"}
              onLayout={({ nativeEvent }) => void (tops.current[i] = nativeEvent.layout.y)}
            />
          ))}
        </ScrollView>
      </View>
      <View style={styles.buttons}>
        <QuietButton style={styles.button} label={t("common.back")} disabled={isRunning} onPress={onBack} />
        <MainButton
          style={styles.button}
          label={t("swarm.wifiConfiguration.startConnect")}
          disabled={isRunning}
          onPress={start}
        />
      </View>
    </>
  );
}

type RobotCellProps = { name: string; status: WifiConfigStatus; onLayout: ViewProps["onLayout"] };

function RobotCell({ name, status, onLayout }: RobotCellProps) {
  const styles = useStyles();
  const isInTurn = status === "configuring";
  return (
    <View style={[styles.cell, isInTurn && styles.inTurn]} aria-label={`${name} ${status}`} onLayout={onLayout}>
      <Image style={styles.portrait} source={portraitOf(name)} />
      <Text style={[styles.name, status === "idle" && styles.idle]} numberOfLines={1}>
        {name}
      </Text>
      {isInTurn && <LoadingImage style={styles.spinner} />}
      {status === "success" && (
        <View style={[styles.mark, styles.done]}>
          <Icon of={Check} size={16} />
        </View>
      )}
      {status === "failed" && (
        <View style={[styles.mark, styles.failed]}>
          <Icon of={X} size={16} />
        </View>
      )}
    </View>
  );
}

const useStyles = designStyles({
  panel: {
    ...at(24, 204, 1232, 400),
    paddingTop: 32,
    paddingHorizontal: 32,
    borderWidth: 1,
    borderRadius: 20,
    borderColor: colors.edge,
    overflow: "hidden",
  },
  title: { marginBottom: 24, fontSize: 22, lineHeight: 32, fontWeight: "600", color: colors.text },
  grid: { flexDirection: "row", flexWrap: "wrap", gap: 16, paddingBottom: 32 },
  cell: {
    width: 378,
    height: 80,
    flexDirection: "row",
    alignItems: "center",
    gap: 14,
    paddingLeft: 16,
    paddingRight: 20,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: colors.edge,
    backgroundColor: colors.field,
    overflow: "hidden",
  },
  inTurn: { borderColor: colors.muted, backgroundColor: colors.control },
  portrait: { square: 76, marginTop: 4 },
  name: {
    flex: 1,
    fontSize: 20,
    lineHeight: 28,
    fontWeight: "500",
    fontVariant: ["tabular-nums"],
    color: colors.text,
  },
  idle: { color: colors.body },
  spinner: { square: 28 },
  mark: { square: 28, alignItems: "center", justifyContent: "center", borderRadius: 14 },
  done: { backgroundColor: colors.goFilled },
  failed: { backgroundColor: colors.stop },
  buttons: { ...at(24, 652, 1232, 60), flexDirection: "row", justifyContent: "center", gap: 16 },
  button: { width: 280 },
});
