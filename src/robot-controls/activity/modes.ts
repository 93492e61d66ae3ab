import { isLimp, type Reply } from "@/robot-link";
import type { Moves } from "@/robot-link/robotApi";
import type { Reported, Robot } from "@/robot-link/useRobotStore";

/** A state that the robot has to leave before it can be driven, or do anything else. */
export type Mode = {
  isIn(robot: Reported): boolean;
  leave(robot: Moves): Promise<Reply>;
};

/** In milliseconds: the longest time that a robot needs to enter a mode, and to leave it. */
export const ENTERING_MS = 8_000;
export const LEAVING_MS = 10_000;

/** When the robot already stands or walks again, it may still report "VideoMimic". */
const isInMimic = (robot: Reported) =>
  robot.currentState === "VideoMimic" && !isLimp(robot) && !["Walk", "IkStand"].includes(robot.robotStatus);
/** A choreography can contain imitations, so the robot may report either of the two states during it. */
const isInShowMode = (robot: Reported) => robot.robotStatus === "Menu" || isInMimic(robot);
const choreography: Mode = { isIn: isInShowMode, leave: (robot) => robot.requestSetWalkMode() };
export const modes = {
  dance: { isIn: isInShowMode, leave: (robot) => robot.requestSetMotionEngine(0) },
  choreography,
  imitation: choreography,
  teaching: {
    isIn: ({ robotStatus }) => robotStatus === "Teaching",
    leave: (robot) => robot.requestExitTeaching(LEAVING_MS),
  },
} satisfies Record<string, Mode>;
export type ModeName = keyof typeof modes;

export const isRunning = ({ controllerSequenceState }: Reported) => controllerSequenceState === "running";
/** A limp robot may still report that it is performing something. */
export const isPerforming = (robot: Reported) => isRunning(robot) && !isLimp(robot);
export const isCalibrating = ({ robotStatus }: Reported) => robotStatus === "Calibration";
export const isStandingUp = ({ robotStatus }: Reported) => ["StandUp", "FromBoxStandUp"].includes(robotStatus);
/**
 * When a person makes a limp robot stand up, it first reports "StandUp". A robot that skips this is carrying out an
 * earlier command or a mission.
 */
export const getsUpByItself = (robot: Robot, before: Robot) =>
  before.hasReported && isLimp(before) && !isLimp(robot) && !isStandingUp(robot);
/**
 * Whether the robot is performing a dance or an imitation, no matter who started it. Afterwards, the robot stays in the
 * mode, but no longer reports "running".
 */
export const isInShow = (robot: Reported) => isRunning(robot) && isInShowMode(robot);
/** Whether the robot moves by itself, no matter who started that: this app, a timer or the gamepad. */
export const isInMotion = (robot: Reported) => isPerforming(robot) || isStandingUp(robot) || isCalibrating(robot);
