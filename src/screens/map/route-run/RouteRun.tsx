import { useIsFocused } from "expo-router";
import { useEffect, useState } from "react";
import { Text, type TextStyle, View } from "react-native";
import { useStore } from "zustand";

import { colors } from "@/core/design/colors";
import { at, designStyles, inRow } from "@/core/design/designStyles";
import { goBack } from "@/core/goBack";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { levels } from "@/core/overlays/levels";
import { Screen } from "@/core/views/Screen";
import { endPreparingJob } from "@/robot-controls/activity/takeRobot";
import { CornerStopSlider } from "@/robot-controls/stop/CornerStopSlider";
import { useRobotStore } from "@/robot-link";
import { CustomStatusBar } from "@/robot-link/status/CustomStatusBar";
import { useTranslation } from "@/texts";

import { MapArea } from "../area/MapArea";
import { useMapParams } from "../mapScreens";
import { routeMarkersOf } from "../tasks/robotTask";
import { useUnreadableReplyTip } from "../useUnreadableReplyTip";
import { BottomBtns } from "./BottomBtns";
import { ConfirmArrive } from "./ConfirmArrive";
import { createRouteRun } from "./createRouteRun";
import { progressOf } from "./progress";
import { isUnderWay } from "./routeRunStore";
import { StatusBadge } from "./StatusBadge";
import { SuccessDialog } from "./SuccessDialog";
import { useWarnings } from "./useWarnings";

/** What the screen says about each stage. */
const statusOf = {
  locating: "waitingLocation",
  loading: "loading",
  ready: "waitingStart",
  running: "inProgress",
  paused: "paused",
  finished: "inProgress",
} as const;

const prompts = {
  autoRelocation: { title: "map.routeRun.arriveTip.autoRelocation", button: "map.routeRun.arriveTip.confirmButton" },
  loadTask: { title: "common.loadTaskFailed", button: "map.routeRun.arriveTip.reloadButton" },
} as const;

/** The screen of a guided tour. */
export function RouteRun() {
  const styles = useStyles();
  const { t } = useTranslation();
  const { id, mapId } = useMapParams();
  const [run] = useState(() => createRouteRun(id, mapId));
  const tour = useStore(run.store);
  const { stage, goals, passed, position, prompt } = tour;
  const [isStopAsked, setIsStopAsked] = useState(false);
  const isConnected = useRobotStore(({ robot }) => robot.isConnected);
  const isFocused = useIsFocused();
  useEffect(() => (isConnected && isFocused ? run.follow(goBack) : undefined), [run, isConnected, isFocused]);
  useWarnings(position === null);
  useUnreadableReplyTip(isFocused, "map.routeRun.messages.parseWebSocketMessageFailed", { isAlone: true });

  const isAbnormal = tour.hasFailed || tour.isStatusRefused || tour.isPositionRefused;
  const { current, next } = progressOf(passed, goals);
  const heading = (label: "currentPoint" | "nextPoint", style: TextStyle, point?: typeof next) =>
    point && (
      <Text style={style} numberOfLines={1}>
        <Text style={styles.label}>{t(`map.routeRun.${label}`)} </Text>
        {`(${point.number}) : ${point.name}`}
      </Text>
    );
  const leave = () => {
    // The tour may be about to start, so its job ends at once. The screen itself closes a moment later.
    endPreparingJob();
    goBack();
  };
  const stop = () => {
    setIsStopAsked(false);
    run.stop();
  };
  return (
    <Screen title={t("common.back")} onBack={leave}>
      <View style={styles.corner}>
        <CustomStatusBar />
        <CornerStopSlider />
      </View>
      <View style={styles.title}>
        <Text style={styles.route} numberOfLines={1}>
          <Text style={styles.routeLabel}>{t("map.routeRun.route")} </Text>
          {id}
        </Text>
        <StatusBadge label={t(`map.routeRun.status.${isAbnormal ? "error" : statusOf[stage]}`)} />
      </View>
      <MapArea
        style={styles.map}
        mapId={mapId}
        defaultPoints={routeMarkersOf(goals)}
        currentPosition={position ?? undefined}
      />
      <View style={styles.info}>
        {heading("currentPoint", styles.current, current)}
        {heading("nextPoint", styles.next, next)}
      </View>
      <BottomBtns
        showStart={stage === "ready" || stage === "finished"}
        showPause={stage === "running" && isConnected}
        showResume={stage === "paused" && isConnected}
        showStop={isUnderWay(tour) && isConnected}
        onStart={run.start}
        onPause={run.pause}
        onResume={run.resume}
        onStop={() => setIsStopAsked(true)}
      />
      {prompt && (
        <ConfirmArrive
          title={t(prompts[prompt].title)}
          btnText={t(prompts[prompt].button)}
          onConfirm={run.confirmPrompt}
          onClose={run.closePrompt}
        />
      )}
      <SuccessDialog
        isOpen={tour.isSuccessShown}
        routeName={id}
        mapName={mapId}
        pointCount={goals.length}
        onConfirm={run.closeSuccess}
      />
      <ConfirmDialog
        // Without a link, this stop would be lost, so the question closes. The stop slider repeats its stop by itself.
        isOpen={isStopAsked && isConnected}
        // This level is above the dialogs that open by themselves.
        level={levels.run}
        content={t("map.routeRun.confirmDialog.content")}
        confirmText={t("map.routeRun.confirmDialog.stop")}
        confirmTextColor={colors.stopText}
        confirmStops
        onCancel={() => setIsStopAsked(false)}
        onConfirm={stop}
      />
    </Screen>
  );
}

const useStyles = designStyles({
  corner: { position: "absolute", right: 24, top: 24, flexDirection: "row", gap: 16 },
  title: { ...inRow, ...at(24, 88, 1232, 44), gap: 16 },
  route: {
    flexShrink: 1,
    fontSize: 30,
    lineHeight: 40,
    fontWeight: "600",
    letterSpacing: -0.3,
    color: colors.text,
  },
  routeLabel: { fontWeight: "400", color: colors.muted },
  map: at(24, 148, 1232, 542),
  info: { ...at(24, 712, 812, 64), justifyContent: "center", gap: 6 },
  label: { fontSize: 18, fontWeight: "400", color: colors.muted },
  current: { fontSize: 20, lineHeight: 28, fontWeight: "600", color: colors.text },
  next: { fontSize: 18, lineHeight: 28, color: colors.body },
});
