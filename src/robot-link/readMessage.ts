import type { RobotMessage } from "./robotMessage";

/** Nothing for a text that is no message. */
export function readMessage(text: string) {
  try {
    const message: unknown = JSON.parse(text);
    return typeof message === "object" && message !== null ? (message as RobotMessage) : undefined;
  } catch {
    return undefined;
  }
}
