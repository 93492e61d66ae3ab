import { useEffect, useEffectEvent, useState } from "react";

import { pause, useFlow } from "@/core/flow";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { toastApi } from "@/core/overlays/toastApi";
import { useOnLeave } from "@/core/useOnLeave";
import { keepScreenOn } from "@/platform/keepScreenOn";
import { onAppLeft } from "@/platform/onAppLeft";
import { type TextKey, useHasLongWords, useTranslation } from "@/texts";

import { isLimpNow, isTaughtNow } from "../fleet/danceMode";
import { connectedClients, getClient } from "../fleet/useLanDeviceStore";
import { useFleetRun } from "../run/useFleetRun";
import { checkFleet, type RunBlocker } from "./checkFleet";
import { RunBlockerDialog } from "./RunBlockerDialog";
import { type CheckStage, SwarmExecuteDetectingDialog } from "./SwarmExecuteDetectingDialog";

type RunChecksOptions = {
  /** The height of the safety dialog in English, in design pixels. */
  height: number;
  /** Called when the user has confirmed the safety dialog, but not when the checks are repeated. */
  onConfirmed?: () => void;
  /**
   * Returns the addresses of the robots that will run. If the run is not possible, it tells the user why and returns
   * none.
   */
  findRobots(): string[];
  /** The message if no robot is connected any more. */
  noRobotText: TextKey;
  onPassed(ips: string[]): void;
};

/**
 * The steps before a run: a safety dialog, then the checks. They end when the user opens another screen or another app,
 * since no robot may start to move while the exit slider is not visible.
 */
export function useRunChecks({ height, onConfirmed, findRobots, noRobotText, onPassed }: RunChecksOptions) {
  const { t } = useTranslation();
  const hasLongWords = useHasLongWords();
  const [isAsking, setIsAsking] = useState(false);
  const [stage, setStage] = useState<CheckStage>("posture");
  const [blocker, setBlocker] = useState<RunBlocker>();

  const { run, stop, isRunning } = useFlow(async (step) => {
    // The screen stays on, because the checks would end if the tablet went to sleep.
    step.atEnd(keepScreenOn());
    setBlocker(undefined);
    setStage("posture");
    const ips = findRobots();
    if (ips.length === 0) return;
    const found = await step(checkFleet(step, ips, () => setStage("battery")));
    if (typeof found === "string") return toastApi.error(t(`swarm.executeDevice.${found}`));
    if (found) return setBlocker(found);
    setStage("done");
    // The user sees for a moment that all checks have passed.
    await step(pause(180));
    if (connectedClients().length === 0) return toastApi.error(t(noRobotText));
    // Somebody may have stopped one of the robots during the checks, or may be moving its arms. Then none may start.
    const unfit = ips.find((ip) => {
      const client = getClient(ip);
      return client && (isLimpNow(client) || isTaughtNow(client));
    });
    if (unfit) return setBlocker({ kind: "posture", ip: unfit });
    onPassed(ips);
  });
  useEffect(() => onAppLeft(stop), [stop]);
  const cancel = () => {
    stop();
    setIsAsking(false);
    setBlocker(undefined);
  };
  useOnLeave(cancel);
  const cancelOnExit = useEffectEvent(cancel);
  // The exit slider also cancels a run that has not started yet.
  useEffect(() => useFleetRun.subscribe(({ exits }, before) => exits > before.exits && cancelOnExit()), []);

  const confirm = () => {
    setIsAsking(false);
    onConfirmed?.();
    run();
  };
  return {
    ask: () => setIsAsking(true),
    isChecking: isRunning,
    dialogs: (
      <>
        <ConfirmDialog
          isOpen={isAsking}
          title={t("swarm.executeDevice.safetyTitle")}
          content={t("swarm.executeDevice.safetyContent")}
          width={hasLongWords ? 500 : 380}
          height={hasLongWords ? height : 320}
          confirmText={t("swarm.executeDevice.safetyConfirm")}
          confirmMoves
          onCancel={() => setIsAsking(false)}
          onConfirm={confirm}
        />
        <SwarmExecuteDetectingDialog isOpen={isRunning} stage={stage} onCancelExecution={stop} />
        {blocker && (
          <RunBlockerDialog blocker={blocker} onClose={() => setBlocker(undefined)} onRecheck={() => run()} />
        )}
      </>
    ),
  };
}
