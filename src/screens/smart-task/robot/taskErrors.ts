import { RunFailure } from "@/content/run/RunFailure";
import { RequestError } from "@/core/http/request";
import { toastApi } from "@/core/overlays/toastApi";
import { LinkError } from "@/robot-link/robotMessage";
import { i18n, type TextKey } from "@/texts";

/** The robot has refused a request. The message is its reason. */
export class TaskRefusal extends Error {
  name = "TaskRefusal";
}

/**
 * The robot has refused without a reason. The message is the app's own and exists only in Chinese: in other languages,
 * the user sees a general text.
 */
export class UnexplainedRefusal extends TaskRefusal {}

/**
 * The reason why a work can't become part of a task. The message exists only in Chinese: in other languages, the user
 * sees a general text.
 */
export class MaterialFault extends Error {
  name = "MaterialFault";
}

/** Shows the reason that the robot, the link or the cloud has given, or else the text `otherwise`. */
export function showTaskError(error: unknown, otherwise: TextKey) {
  console.warn("[SmartTask]", error);
  toastApi.error(messageOf(error) || i18n.t(otherwise));
}

function messageOf(error: unknown) {
  if (!(error instanceof Error)) return undefined;
  const { message } = error;
  if (error instanceof MaterialFault || error instanceof UnexplainedRefusal)
    return i18n.language.startsWith("zh") && message;
  return [LinkError, TaskRefusal, RequestError, RunFailure].some((Kind) => error instanceof Kind) && message;
}
