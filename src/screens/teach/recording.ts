import { robotFiles, TEACH_TEMP_FILE } from "@/content/robot-files/robotFiles";
import { RequestError } from "@/core/http/request";
import { until } from "@/core/until";
import { hasReported, useRobotStore } from "@/robot-link";

/** A finished recording. */
export type Recording = {
  owner: string;
  /** In the robot's format. */
  times: string[];
  /** What the robot has recorded. Undefined if the app could not read it. */
  text: ReturnType<typeof readRecording>;
};

/** The robot's latest recording: "" if there is none, undefined if it cannot be read. */
export const readRecording = () =>
  robotFiles
    .getManualTeachContent(TEACH_TEMP_FILE, { silent: true })
    .catch((error) => (error instanceof RequestError && error.status === 404 ? "" : undefined));

/**
 * Whether the robot has ended the recording although its answer was lost. It would refuse to end the recording again.
 * `before`: what the robot's file contained before the end.
 */
export async function hasNewRecording(before: string | undefined) {
  await until(useRobotStore, hasReported);
  const now = await readRecording();
  return before !== undefined && !!now && now !== before;
}
