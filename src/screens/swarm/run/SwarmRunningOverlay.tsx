import { useEffect } from "react";
import { StyleSheet, Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { levels } from "@/core/overlays/levels";
import { Overlay } from "@/core/overlays/Overlay";
import { keepScreenOn } from "@/platform/keepScreenOn";
import { phoneWifi } from "@/platform/phoneWifi";
import { useMoving } from "@/robot-link/linkEnd";
import { useIsWordy, useTranslation } from "@/texts";

import { FleetExitSlider } from "./FleetExitSlider";
import { lookForStarted, useFleetRun } from "./fleetRun";
import { mayMove, useStartedRobots } from "./startedRobots";
import { Stage } from "./Stage";
import { StrayStop } from "./StrayStop";

/**
 * Covers the whole app while a fleet runs, with the slide that interrupts all robots, and tells if the run has failed. As
 * long as a robot may move after that, or after a restart of the app, the slide alone stays in sight.
 */
export function SwarmRunningOverlay() {
  const styles = useStyles();
  const { t } = useTranslation();
  const isWordy = useIsWordy();
  const phase = useFleetRun((run) => run.phase);
  const isRunning = phase === "running";
  const isAnyMoving = useStartedRobots(({ robots }) => robots.some(mayMove));
  // Those out of reach may be found again by another Wi-Fi.
  const isAnyInReach = useStartedRobots(({ robots }) => robots.some((one) => mayMove(one) && one.doing !== "sought"));
  const isHeld = useFleetRun((run) => run.isHeld);
  const isSlideNeeded = isRunning || isAnyMoving || isHeld;
  // A tablet that goes dark takes the slide away; one that turns to another network, the way to the robots.
  useEffect(() => (isSlideNeeded ? keepScreenOn() : undefined), [isSlideNeeded]);
  useEffect(() => {
    if (!isSlideNeeded) return;
    void phoneWifi.hold("startedRobots");
    return () => phoneWifi.letGo("startedRobots");
  }, [isSlideNeeded]);
  useEffect(() => useMoving.setState({ isFleetMoved: isAnyInReach }), [isAnyInReach]);
  useEffect(() => void lookForStarted(), []);
  return (
    <>
      <Overlay isOpen={isRunning} label={t("swarm.running.title")} isFull level={levels.fleet}>
        <View style={styles.ground}>
          <Stage title={t("swarm.running.title")} isBusy>
            <Text style={styles.noticeLabel}>{t("common.components.trialRunOverlay.noticeTitle")}</Text>
            <Text style={styles.noticeBody}>{t("swarm.running.noticeBody")}</Text>
            <FleetExitSlider style={isWordy ? styles.exitClose : styles.exit} />
          </Stage>
        </View>
      </Overlay>
      {isSlideNeeded && !isRunning && <StrayStop />}
      <ConfirmDialog
        isOpen={phase === "failed" || phase === "notSynced"}
        level={levels.run}
        title={t("swarm.running.executionFailedTitle")}
        content={t(phase === "notSynced" ? "swarm.running.materialNotSyncedBody" : "swarm.running.executionFailedBody")}
        showCancel={false}
        confirmText={t("common.confirm")}
        onConfirm={() => useFleetRun.setState({ phase: "over" })}
      />
    </>
  );
}

const useStyles = designStyles({
  ground: { ...StyleSheet.absoluteFill, backgroundColor: colors.ground },
  noticeLabel: { fontSize: 16, lineHeight: 24, fontWeight: "500", color: colors.warm },
  noticeBody: { fontSize: 20, lineHeight: 28, color: colors.body },
  // Below the notice, also on a low screen: there, lines are as high as ever.
  exit: { marginTop: 17 },
  exitClose: { marginTop: 9 },
});
