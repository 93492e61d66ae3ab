import { robotFiles, TEACH_TEMP_FILE } from "@/content/robot-files/robotFiles";
import { RequestError } from "@/core/http/request";
import { isSuccess, type Reply } from "@/robot-link";

/** What the robot has recorded last: an empty text if nothing, `undefined` if nobody can tell. */
export const readRecording = () =>
  robotFiles
    .getManualTeachContent(TEACH_TEMP_FILE, { silent: true })
    .catch((error) => (error instanceof RequestError && error.status === 404 ? "" : undefined));

/**
 * Whoever was told to end a recording, and whose answer got lost, refuses to end it again. Then its file tells: it is
 * another one than `before`.
 */
export async function unlessEnded(reply: Reply, before?: string): Promise<Reply> {
  if (isSuccess(reply.data) || before === undefined) return reply;
  const now = await readRecording();
  return now && now !== before ? { ...reply, data: { result: "success" } } : reply;
}
