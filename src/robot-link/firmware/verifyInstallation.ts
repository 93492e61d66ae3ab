import { createFlow } from "@/core/flow";
import { errorToasts } from "@/core/overlays/errorToasts";
import { until } from "@/core/until";

import { hasReported, robotNow, useRobotStore } from "../useRobotStore";
import { isFirmwareOutdated } from "./compareVersions";
import { useFirmwareUpgradeStore } from "./useFirmwareUpgradeStore";

/** In milliseconds. A robot may report "idle" before it restarts, and then needs a moment to report its new version. */
const SURE_MS = 10_000;
const toast = "firmware";
const verifying = createFlow();

/**
 * Called when the robot has stopped installing. A success is easy to see, but a robot that has kept its old firmware
 * says nothing. So the user, who has waited for minutes, gets a warning.
 */
export const verifyInstallation = (wanted: string | null, replaced: string) =>
  verifying.run(async (step) => {
    errorToasts.close(toast);
    const { accid } = robotNow();
    do await step(until(useRobotStore, hasReported));
    while (await step(until(useRobotStore, (state) => !hasReported(state), SURE_MS)));

    const robot = robotNow();
    const isOver = useFirmwareUpgradeStore.getState().step < 2;
    if (!isOver || robot.accid !== accid) return;
    // The version has changed, even if it has another name than expected: the installation has worked.
    if (!isFirmwareOutdated(robot.version, wanted) || (replaced && robot.version !== replaced)) return;
    const title = "common.firmwareUpgrade.installFailed";
    errorToasts.show({ id: toast, title, iconColor: "warning", onClose: () => errorToasts.close(toast) });
  });
