import type { RobotMessage } from "../robotMessage";

/** Other texts than a message are not the watchers' business. */
export function readMessage(text: string) {
  try {
    const message: unknown = JSON.parse(text);
    return typeof message === "object" && message !== null ? (message as RobotMessage) : undefined;
  } catch {
    return undefined;
  }
}
