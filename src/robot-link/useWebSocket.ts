import { useEffect, useEffectEvent, useSyncExternalStore } from "react";

import { errorToasts } from "@/core/overlays/errorToasts";

import type { LinkOptions } from "./Connection";
import { link, robotApi } from "./link";
import { useRobotStore } from "./useRobotStore";

type Options = Partial<LinkOptions> & {
  /** The connected robot's address if not given. */
  url?: string;
  /** A lost link shows no toast, until another screen connects. */
  silent?: boolean;
  /** Gets every message that no request was waiting for, as JSON. */
  onMessage?(text: string): void;
  onOpen?(): void;
  onClose?(): void;
  onError?(error: unknown): void;
};

function subscribe(onChange: () => void) {
  const ends = [link.subscribeOpen(onChange), link.subscribeClose(onChange)];
  return () => ends.forEach((end) => end());
}

/** The robot link for a screen. It is one for all screens, and stays open when the screen is gone. */
export function useWebSocket({
  url: givenUrl,
  reconnectInterval = 1_000,
  heartbeatInterval = 5_000,
  maxReconnectAttempts = -1,
  connectTimeout = 10_000,
  silent = false,
  onMessage,
  onOpen,
  onClose,
  onError,
}: Options = {}) {
  const storedUrl = useRobotStore(({ wsUrl }) => wsUrl);
  const url = givenUrl ?? storedUrl;
  const isConnected = useSyncExternalStore(subscribe, link.getIsConnected);

  const handleOpen = useEffectEvent(() => onOpen?.());
  const handleClose = useEffectEvent(() => onClose?.());
  const handleError = useEffectEvent((error: unknown) => onError?.(error));
  useEffect(() => {
    const ends = [link.subscribeOpen(handleOpen), link.subscribeClose(handleClose), link.subscribeError(handleError)];
    return () => ends.forEach((end) => end());
  }, []);

  const hasOnMessage = !!onMessage;
  const handleMessage = useEffectEvent((text: string) => onMessage?.(text));
  useEffect(() => (hasOnMessage ? link.subscribeMessage(handleMessage) : undefined), [hasOnMessage]);

  function connect() {
    // Only a screen that connects decides about the toast: a watcher must not end another screen's silence.
    link.setToastApi(silent ? undefined : errorToasts);
    link.connect(url, { reconnectInterval, heartbeatInterval, maxReconnectAttempts, connectTimeout });
  }

  function disconnect() {
    console.log("手动断开连接");
    link.disconnect();
  }

  function destroy() {
    console.log("销毁 WebSocket 管理器");
    link.destroy();
  }

  return { isConnected, sendMessage, connect, disconnect, destroy, robotApi };
}

const sendMessage = (text: string) => link.sendMessage(text);
