/** Whether something accepts a WebSocket connection at this address in time. */
export const canConnect = (url: string, timeoutMs: number) =>
  new Promise<boolean>((resolve) => {
    const socket = new WebSocket(url);
    const end = (isThere: boolean) => {
      clearTimeout(timer);
      // On Android, a socket that is still connecting cannot be closed. It opens anyway.
      socket.onopen = () => socket.close();
      socket.close();
      resolve(isThere);
    };
    const timer = setTimeout(end, timeoutMs, false);
    socket.onopen = () => end(true);
    socket.onerror = () => end(false);
  });
