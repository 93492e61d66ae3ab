import { useEffect, useEffectEvent, useState } from "react";

import { pause, useFlow } from "@/core/flow";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { toastApi } from "@/core/overlays/toastApi";
import { until } from "@/core/until";
import { useOnLeave } from "@/core/useOnLeave";
import { keepScreenOn } from "@/platform/keepScreenOn";
import { onAppLeft } from "@/platform/onAppLeft";
import { type TextKey, useIsWordy, useTranslation } from "@/texts";

import { connectedClients, getClient } from "../fleet/useLanDeviceStore";
import { forgetIfChanged } from "../robots/syncMaterial";
import { type FleetRun, isLeftAlone, useFleetRun } from "../run/fleetRun";
import type { SwarmTask } from "../tasks/useSwarmTaskStore";
import { checkFleet, type Obstacle } from "./checkFleet";
import { ObstacleDialog } from "./ObstacleDialog";
import { type CheckStage, SwarmExecuteDetectingDialog } from "./SwarmExecuteDetectingDialog";

type RunChecksOptions = {
  task?: SwarmTask;
  /** Of the safety question in English. */
  height: number;
  /** The addresses of those who shall run. If they are not all there, none, and the user is told why. */
  findRobots(): string[];
  /** No robot is left to run. */
  gone: TextKey;
  onPassed(ips: string[]): void;
};

/**
 * What lies between the wish to run and the run: a question for safety, then the checks. They end when the user turns to
 * another page or another app: no robot shall begin where nobody sees the slide.
 */
export function useRunChecks({ task, height, findRobots, gone, onPassed }: RunChecksOptions) {
  const { t } = useTranslation();
  const isWordy = useIsWordy();
  const [isAsking, setIsAsking] = useState(false);
  const [stage, setStage] = useState<CheckStage>("posture");
  const [obstacle, setObstacle] = useState<Obstacle>();

  const { run, stop, isRunning } = useFlow(async (step) => {
    // A tablet that goes dark would end them, too.
    step.atEnd(keepScreenOn());
    setObstacle(undefined);
    setStage("posture");
    const beganAt = performance.now();
    const ips = findRobots();
    if (ips.length === 0) return;
    const found = await step(checkFleet(step, ips, () => setStage("battery")));
    if (typeof found === "string") return toastApi.error(t(`swarm.executeDevice.${found}`));
    if (found) return setObstacle(found);
    setStage("done");
    // The user sees that all is well, and may still cancel.
    await step(pause(180));
    // A run that begins now would take the knob from under the finger, or end with the slide for another one.
    await step(until(useFleetRun, isLeftAlone));
    if (connectedClients().length === 0) return toastApi.error(t(gone));
    // Whoever has stopped one of them meanwhile, wants none to begin.
    const stopped = ips.find((ip) => (getClient(ip)?.limpAt ?? 0) > beganAt);
    if (stopped) return setObstacle({ kind: "posture", ip: stopped });
    onPassed(ips);
  });
  const comparing = useFlow(forgetIfChanged);
  useEffect(() => onAppLeft(stop), [stop]);
  const callOff = () => {
    stop();
    setIsAsking(false);
    setObstacle(undefined);
  };
  useOnLeave(callOff);
  const heedSlides = useEffectEvent((now: FleetRun, before: FleetRun) => {
    if (now.interrupts > before.interrupts) callOff();
  });
  // Whoever slides wants robots to rest: those that have yet to begin never do.
  useEffect(() => useFleetRun.subscribe((now, before) => heedSlides(now, before)), []);

  const confirm = () => {
    setIsAsking(false);
    run();
  };
  return {
    ask() {
      // While the user reads the question.
      if (task) comparing.run(task);
      setIsAsking(true);
    },
    isChecking: isRunning,
    dialogs: (
      <>
        <ConfirmDialog
          isOpen={isAsking}
          title={t("swarm.executeDevice.safetyTitle")}
          content={t("swarm.executeDevice.safetyContent")}
          width={isWordy ? 500 : 380}
          height={isWordy ? height : 320}
          cancelText={t("common.cancel")}
          confirmText={t("swarm.executeDevice.safetyConfirm")}
          confirmMoves
          onCancel={() => setIsAsking(false)}
          onConfirm={confirm}
        />
        <SwarmExecuteDetectingDialog isOpen={isRunning} stage={stage} onCancelExecution={stop} />
        {obstacle && (
          <ObstacleDialog obstacle={obstacle} onClose={() => setObstacle(undefined)} onRecheck={() => run()} />
        )}
      </>
    ),
  };
}
