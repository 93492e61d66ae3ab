import { isRefusal, type Reply } from "@/robot-link";

/** Whether the robot has stopped what it did. It may say so without any data. */
export async function isDone(reply: Promise<Reply>) {
  try {
    return !isRefusal((await reply).data);
  } catch {
    return false;
  }
}
