import { robotFiles, TEACH_TEMP_FILE } from "@/content/robot-files/robotFiles";
import { pause } from "@/core/flow";
import { RequestError } from "@/core/http/request";
import { isSuccess, type Reply } from "@/robot-link";

/** A finished recording. */
export type Recording = {
  owner: string;
  /** In the robot's format. */
  times: string[];
  /** Missing if it could not be read right after the end. Later, the robot may have another one in its file. */
  text: ReturnType<typeof readRecording>;
};

/** The robot's latest recording: "" if there is none, undefined if it cannot be read. */
export const readRecording = () =>
  robotFiles
    .getManualTeachContent(TEACH_TEMP_FILE, { silent: true })
    .catch((error) => (error instanceof RequestError && error.status === 404 ? "" : undefined));

const RETRY_MS = 500;
const TAKEOVER_MS = 5_000;
/** Reads the recording that has just ended. Retries while no other tablet can have replaced it. */
export async function readEndedRecording() {
  for (const endedAt = performance.now(); ; await pause(RETRY_MS)) {
    const text = await readRecording();
    if (text || performance.now() - endedAt > TAKEOVER_MS) return text;
  }
}

/**
 * If the answer to the end of a recording is lost, the robot refuses to end it again. In this case, the file on the
 * robot is no longer `before`, and this returns a success.
 */
export async function confirmRecordingEnd(reply: Reply, before?: string): Promise<Reply> {
  if (isSuccess(reply.data) || before === undefined) return reply;
  const now = await readRecording();
  return now && now !== before ? { ...reply, data: { result: "success" } } : reply;
}
