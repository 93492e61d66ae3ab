import { isLimp, type Reply } from "@/robot-link";
import type { Moves } from "@/robot-link/robotApi";
import type { Reported, Robot } from "@/robot-link/useRobotStore";

/** What a robot must be led out of, or it can neither be driven nor do anything else. */
export type Mode = {
  /** By the robot's own report. */
  isIn(robot: Reported): boolean;
  leave(robot: Moves): Promise<Reply>;
};

/** As long as a robot may take to get into a mode, and out of it. */
export const ENTERING_MS = 8_000;
export const LEAVING_MS = 10_000;

const isInMimic = ({ currentState, robotStatus }: Reported) =>
  currentState === "VideoMimic" && !["Walk", "IkStand", "Damped"].includes(robotStatus);
/** A choreography may hold imitations, so these two are one. */
const isOnStage = (robot: Reported) => robot.robotStatus === "Menu" || isInMimic(robot);
const choreography: Mode = { isIn: isOnStage, leave: (robot) => robot.requestSetWalkMode() };
export const modes = {
  dance: { isIn: isOnStage, leave: (robot) => robot.requestSetMotionEngine(0) },
  choreography,
  imitation: choreography,
  teaching: {
    isIn: ({ robotStatus }) => robotStatus === "Teaching",
    leave: (robot) => robot.requestExitTeaching(LEAVING_MS),
  },
} satisfies Record<string, Mode>;
export type ModeName = keyof typeof modes;

export const isRunning = ({ controllerSequenceState }: Reported) => controllerSequenceState === "running";
/** A limp robot runs nothing, whatever it reports. */
export const isPerforming = (robot: Reported) => isRunning(robot) && !isLimp(robot);
export const isCalibrating = ({ robotStatus }: Reported) => robotStatus === "Calibration";
export const isStandingUp = ({ robotStatus }: Reported) => ["StandUp", "FromBoxStandUp"].includes(robotStatus);
/** Somebody who stands a stopped robot up has it rise first. One that is up at once does what it was told before. */
export const getsUpByItself = (robot: Robot, before: Robot) =>
  before.hasReported && isLimp(before) && !isLimp(robot) && !isStandingUp(robot);
/** Whoever has started it: an imitation leaves the robot in its mode. */
export const isImitating = (robot: Reported) => isRunning(robot) && isInMimic(robot);
/** Whoever has set it moving: it may also have got up at its gamepad, or at a time that was set. */
export const isInMotion = (robot: Reported) => isPerforming(robot) || isStandingUp(robot) || isCalibrating(robot);
