import { useEffect, useEffectEvent } from "react";

import { link, robotApi } from "./link";
import { canEndLink } from "./linkEnd";
import type { RobotMessage } from "./robotMessage";
import { useRobotStore } from "./useRobotStore";

type Listeners = {
  /** Gets every message that is not the reply to a request. */
  onMessage?(message: RobotMessage): void;
  onOpen?(): void;
  onClose?(): void;
  onError?(error: unknown): void;
};

/** Tells a screen about the app's link to the robot. `useLinkLifecycle` opens and ends the link. */
export function useWebSocket({ onMessage, onOpen, onClose, onError }: Listeners = {}) {
  const isConnected = useRobotStore(({ robot }) => robot.isConnected);
  const handleMessage = useEffectEvent((message: RobotMessage) => onMessage?.(message));
  const handleOpen = useEffectEvent(() => onOpen?.());
  const handleClose = useEffectEvent(() => onClose?.());
  const handleError = useEffectEvent((error: unknown) => onError?.(error));
  useEffect(() => {
    const ends = [
      link.subscribeMessage(handleMessage),
      link.subscribeOpen(handleOpen),
      link.subscribeClose(handleClose),
      link.subscribeError(handleError),
    ];
    return () => ends.forEach((end) => end());
  }, []);
  return { isConnected, connect, disconnect, robotApi };
}

/** Opens the link. Only the screens that connect to a new robot need this. */
const connect = () => link.connect(useRobotStore.getState().wsUrl);

/**
 * Ends the link for the whole app, until a screen that needs the robot comes to the front. Returns false if the link
 * has to stay.
 */
function disconnect() {
  if (!canEndLink()) return false;
  console.log("[link] disconnected by the user");
  link.disconnect();
  return true;
}
