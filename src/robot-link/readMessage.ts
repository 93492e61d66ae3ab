import type { RobotMessage } from "./robotMessage";

/** Returns nothing if the frame is not a message. */
export function readMessage(frame: string) {
  try {
    const message: unknown = JSON.parse(frame);
    return typeof message === "object" && message !== null ? (message as RobotMessage) : undefined;
  } catch {
    return undefined;
  }
}

/** The robot has sent a frame that is not a message. */
export class UnreadableFrame extends Error {
  name = "UnreadableFrame";
}
