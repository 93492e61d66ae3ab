import type { Reply } from "@/robot-link";

/** Whether the robot has stopped what it did. It may say so without a result, or any data; any result but "success" is a refusal. */
export async function isDone(reply: Promise<Reply>) {
  try {
    const result = (await reply).data?.result;
    return !result || result === "success";
  } catch {
    return false;
  }
}
