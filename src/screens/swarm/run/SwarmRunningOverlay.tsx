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
import { useHasLongWords, useTranslation } from "@/texts";

import { FleetExitSlider } from "./FleetExitSlider";
import { watchStartedRobots } from "./fleetRun";
import { FloatingExitSlider } from "./FloatingExitSlider";
import { isMoving, useStartedRobots } from "./startedRobots";
import { FleetRunPicture } from "./FleetRunPicture";
import { useFailedRobots, useFleetRun } from "./useFleetRun";

/**
 * Covers the whole app during a run of the fleet, with the exit slider for all robots. After a failed run, the overlay
 * says so. If a robot may still move after that, or after a restart of the app, only the slider is shown.
 */
export function SwarmRunningOverlay() {
  const styles = useStyles();
  const { t } = useTranslation();
  const hasLongWords = useHasLongWords();
  const phase = useFleetRun((run) => run.phase);
  const isRunning = phase === "running";
  const isAnyMoving = useStartedRobots(({ robots }) => robots.some(isMoving));
  const isSliderNeeded = isRunning || isAnyMoving;
  // The slider has to stay visible, and the tablet has to stay in the network of the robots.
  useEffect(() => (isSliderNeeded ? keepScreenOn() : undefined), [isSliderNeeded]);
  useEffect(() => {
    if (!isSliderNeeded) return;
    void phoneWifi.keepOnWifi("startedRobots");
    return () => phoneWifi.release("startedRobots");
  }, [isSliderNeeded]);
  useEffect(() => useMoving.setState({ isFleetMoving: isAnyMoving }), [isAnyMoving]);
  useEffect(() => void watchStartedRobots(), []);
  const failed = useFailedRobots();
  const failure = failed.length > 0 ? t("swarm.running.failedRobots", { robots: failed.join("、") }) : "";
  return (
    <>
      <Overlay isOpen={isRunning} label={t("swarm.running.title")} isFull level={levels.fleet}>
        <View style={styles.background}>
          <FleetRunPicture title={t("swarm.running.title")} isBusy>
            <Text style={styles.noticeLabel}>{t("common.components.trialRunOverlay.noticeTitle")}</Text>
            <Text style={styles.noticeBody}>{t("swarm.running.noticeBody")}</Text>
            <FleetExitSlider style={hasLongWords ? styles.exitClose : styles.exit} />
            {/* If this text appeared above the slider, the slider would move away from the user's finger. */}
            {!!failure && (
              <Text style={styles.failure} role="alert">
                {failure}
              </Text>
            )}
          </FleetRunPicture>
        </View>
      </Overlay>
      {isSliderNeeded && !isRunning && <FloatingExitSlider />}
      <ConfirmDialog
        isOpen={phase === "failed" || phase === "notSynced"}
        level={levels.run}
        title={t("swarm.running.executionFailedTitle")}
        content={
          phase === "notSynced"
            ? t("swarm.running.materialNotSyncedBody")
            : `${t("swarm.running.executionFailedBody")}\n${failure}`.trim()
        }
        showCancel={false}
        confirmText={t("common.confirm")}
        onConfirm={() => useFleetRun.setState({ phase: "none" })}
      />
    </>
  );
}

const useStyles = designStyles({
  background: { ...StyleSheet.absoluteFill, backgroundColor: colors.background },
  noticeLabel: { fontSize: 16, lineHeight: 24, fontWeight: "500", color: colors.warm },
  noticeBody: { fontSize: 20, lineHeight: 28, color: colors.body },
  // Text is not smaller on low screens, so the slider needs this distance from the notice.
  exit: { marginTop: 17 },
  exitClose: { marginTop: 9 },
  failure: { marginTop: 8, fontSize: 18, lineHeight: 26, color: colors.stopText },
});
