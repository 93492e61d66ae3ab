/** Whether something accepts a WebSocket connection at this address in time. */
export const canConnect = (url: string, timeoutMs: number) =>
  new Promise<boolean>((resolve) => {
    const socket = new WebSocket(url);
    const end = (isThere: boolean) => {
      clearTimeout(timer);
      // On Android, `close` has no effect on a socket that is still connecting. Such a socket is closed when it opens.
      socket.onopen = () => socket.close();
      socket.close();
      resolve(isThere);
    };
    const timer = setTimeout(end, timeoutMs, false);
    socket.onopen = () => end(true);
    socket.onerror = () => end(false);
  });
