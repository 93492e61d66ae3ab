import type { RobotMessage } from "./robotMessage";

/** Nothing for a frame that is no message. */
export function readMessage(frame: string) {
  try {
    const message: unknown = JSON.parse(frame);
    return typeof message === "object" && message !== null ? (message as RobotMessage) : undefined;
  } catch {
    return undefined;
  }
}

/** The robot has sent something that is no message. */
export class UnreadableFrame extends Error {
  name = "UnreadableFrame";
}
