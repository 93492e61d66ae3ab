import type { Reply } from "@/robot-link";
import type { Moves } from "@/robot-link/robotApi";
import type { Reported } from "@/robot-link/useRobotStore";

/** What a robot must be led out of, or it can neither be driven nor do anything else. */
export type Mode = {
  /** By the robot's own report. */
  isIn(robot: Reported): boolean;
  leave(robot: Moves): Promise<Reply>;
};

/** As long as a robot may take to get into a mode, and out of it. */
export const ENTERING_MS = 8_000;
export const LEAVING_MS = 10_000;

const isInMenu = ({ robotStatus }: Reported) => robotStatus === "Menu";
export const modes = {
  dance: { isIn: isInMenu, leave: (robot) => robot.requestSetMotionEngine(0) },
  choreography: { isIn: isInMenu, leave: (robot) => robot.requestSetWalkMode() },
  imitation: {
    isIn: ({ currentState, robotStatus }) =>
      currentState === "VideoMimic" && !["Walk", "IkStand", "Damped"].includes(robotStatus),
    leave: (robot) => robot.requestSetWalkMode(),
  },
  teaching: {
    isIn: ({ robotStatus }) => robotStatus === "Teaching",
    leave: (robot) => robot.requestExitTeaching(LEAVING_MS),
  },
} satisfies Record<string, Mode>;

/** A mode into which a command has led the robot. */
export type Entry = { mode: Mode; hasArrived: boolean; sentAt: number };

export const isLimp = ({ robotStatus }: Reported) => ["Damped", "ZeroTorque"].includes(robotStatus);
export const isRunning = ({ controllerSequenceState }: Reported) => controllerSequenceState === "running";
/** Whoever has started it: an imitation leaves the robot in its mode. */
export const isImitating = (robot: Reported) => isRunning(robot) && modes.imitation.isIn(robot);
/**
 * Whoever has set it moving: it may also have got up at its gamepad, or at a time that was set. A limp robot runs nothing,
 * whatever it reports.
 */
export const isInMotion = (robot: Reported) =>
  (isRunning(robot) && !isLimp(robot)) || ["StandUp", "FromBoxStandUp", "Calibration"].includes(robot.robotStatus);
