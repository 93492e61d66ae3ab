import { showTip } from "@/core/overlays/showTip";
import { useWebSocket } from "@/robot-link";
import { UnreadableFrame } from "@/robot-link/readMessage";
import { i18n, type TextKey } from "@/texts";

/** While the user waits for the robot, a message that cannot be read may have been the answer, so the user is told. */
export const useUnreadableReplyTip = (isWaiting: boolean, text: TextKey, options?: Parameters<typeof showTip>[1]) =>
  useWebSocket({
    onError: (error) => isWaiting && error instanceof UnreadableFrame && showTip(i18n.t(text), options),
  });
