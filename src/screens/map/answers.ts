import { plainText } from "@/core/fromOutside";
import { showTip } from "@/core/overlays/lowerEdgeStore";
import { isSuccess, type Reply } from "@/robot-link";
import { i18n } from "@/texts";

/** So long may a command about a whole map take. */
export const PATIENCE_MS = 30_000;

/** For a job of several commands: how much of its time is left. */
export function beginPatience() {
  const end = performance.now() + PATIENCE_MS;
  return () => Math.max(0, end - performance.now());
}

/** The robot has not done it. The message, if there is one, is ready to show. */
export class Refusal extends Error {
  name = "Refusal";
}

/** The reply's data once the robot has done what it was asked. */
export async function succeed<Data>(reply: Promise<Reply<Data>>) {
  const { data } = await reply;
  if (isSuccess(data)) return data;
  throw new Refusal(plainText(data.result));
}

/** In the robot's own word, if it has given one; silence is told like a refusal. */
export function tellFailure(error: unknown) {
  console.warn("[map]", error);
  showTip((error instanceof Refusal && error.message) || i18n.t("map.mapCreate.operationFailed"));
}
