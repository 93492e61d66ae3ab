import { plainText } from "@/core/fromOutside";
import { showTip } from "@/core/overlays/showTip";
import { isSuccess, type Reply } from "@/robot-link";
import { Refusal } from "@/robot-link/robotMessage";
import { i18n } from "@/texts";

/** In milliseconds: how long the robot may take for a command about its maps, guide points and routes. */
export const MAP_TIMEOUT_MS = 30_000;

/**
 * Resolves with the data of the reply if the robot has done what it was asked. Otherwise, it rejects. The reason for a
 * refusal is in the field `result`.
 */
export async function requireMapSuccess<Data>(reply: Promise<Reply<Data>>) {
  const { data } = await reply;
  if (isSuccess(data)) return data;
  throw new Refusal(plainText(data.result));
}

/** Shows the robot's own message if it has sent one, or else a general one. */
export function showError(error: unknown) {
  console.warn("[map]", error);
  showTip((error instanceof Refusal && error.message) || i18n.t("map.mapCreate.operationFailed"));
}
