import { createFlow } from "@/core/flow";
import { errorToasts } from "@/core/overlays/errorToasts";
import { until } from "@/core/until";

import { hasReported, robotNow, useRobotStore } from "../useRobotStore";
import { isFirmwareOutdated } from "./compareVersions";
import { useFirmwareUpgradeStore } from "./useFirmwareUpgradeStore";

/** A robot may say "idle" before it restarts, and needs a moment to report its new version afterwards. */
const SURE_MS = 10_000;
const toast = "firmware";
const judging = createFlow();

/**
 * The robot installs no more. A success is plain to see; but a robot that has kept its old firmware tells nothing, and
 * somebody has waited for it for minutes.
 */
export const judgeInstallation = (wanted: string | null, replaced: string) =>
  judging.run(async (step) => {
    errorToasts.close(toast);
    const { accid } = robotNow();
    do await step(until(useRobotStore, hasReported));
    while (await step(until(useRobotStore, (state) => !hasReported(state), SURE_MS)));

    const robot = robotNow();
    const isOver = useFirmwareUpgradeStore.getState().step < 2;
    if (!isOver || robot.accid !== accid) return;
    // Another one than before was installed after all, under whichever name.
    if (!isFirmwareOutdated(robot.version, wanted) || (replaced && robot.version !== replaced)) return;
    const title = "common.firmwareUpgrade.installFailed";
    errorToasts.show({ id: toast, title, iconColor: "warning", onClose: () => errorToasts.close(toast) });
  });
