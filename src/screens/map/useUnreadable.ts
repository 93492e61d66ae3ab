import { showTip } from "@/core/overlays/lowerEdgeStore";
import { useWebSocket } from "@/robot-link";
import { UnreadableFrame } from "@/robot-link/readMessage";
import { i18n, type TextKey } from "@/texts";

/** Tells whoever waits for the robot that its words cannot be read: they may have been the answer. */
export const useUnreadable = (isWaiting: boolean, text: TextKey, options?: Parameters<typeof showTip>[1]) =>
  useWebSocket({
    onError: (error) => isWaiting && error instanceof UnreadableFrame && showTip(i18n.t(text), options),
  });
