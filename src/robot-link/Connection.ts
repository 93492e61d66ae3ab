import { Reconnection } from "./Reconnection";

type Timer = ReturnType<typeof setTimeout>;

/** Times are in milliseconds. `maxReconnectAttempts`: -1 means no limit, 0 means no reconnection at all. */
export type LinkOptions = {
  reconnectInterval: number;
  heartbeatInterval: number;
  maxReconnectAttempts: number;
  connectTimeout: number;
};

export const defaultLinkOptions: LinkOptions = {
  reconnectInterval: 1_000,
  heartbeatInterval: 5_000,
  maxReconnectAttempts: -1,
  connectTimeout: 10_000,
};

/**
 * Whether a request with this timeout can show that the robot is gone. A robot that loses its power leaves the socket
 * open, but sends nothing at all. Any other robot sends something within five seconds.
 */
export const canDetectLoss = (timeoutMs: number) => timeoutMs >= 5_000;

type Events = {
  onOpen(): void;
  onMessage(frame: string): void;
  onError(error: unknown): void;
  /**
   * `isGivenUp`: there will be no further attempt, since the robot has closed the connection normally or no attempt is
   * left.
   */
  onClose(isGivenUp: boolean): void;
};

/** Close codes of a WebSocket. */
const NORMAL = 1000;
const LOST = 1006;

/** Keeps a socket to one address open and reports its events. Several connections can exist side by side. */
export class Connection {
  /** True from the opening of the socket until its loss is noticed. */
  isConnected = false;
  /** Empty while no connection is wanted. */
  currentUrl = "";

  /** The current socket. Events of earlier sockets are ignored. */
  private ws?: WebSocket;
  private options = defaultLinkOptions;
  private reconnection = new Reconnection(() => this.open());
  private connectTimeoutTimer?: Timer;
  private heartbeatTimer?: Timer;

  constructor(private events: Events) {}

  /**
   * The options apply from the next attempt on. If they allow no further attempt, a pending one is cancelled at once.
   */
  setOptions(options: LinkOptions) {
    this.options = options;
    const isLimitReached = this.reconnection.isLimitReached(options.maxReconnectAttempts);
    if (isLimitReached && this.reconnection.cancel()) this.events.onClose(true);
  }

  /** Opens a socket unless there is one. To change the address, call `end` first. */
  connect(url: string) {
    this.currentUrl = url;
    if (!this.isSocketAlive()) this.open();
  }

  end() {
    this.dropSocket();
    this.reconnection.reset();
    this.currentUrl = "";
  }

  /** Call this if the robot is gone although its socket is still open. */
  giveUpSocket(reason: string) {
    this.handleClose(LOST, reason);
  }

  isOpen() {
    return this.ws?.readyState === WebSocket.OPEN;
  }

  send(frame: string) {
    this.ws?.send(frame);
  }

  private open() {
    console.log("[link] connecting:", this.currentUrl);
    this.dropSocket();
    this.reconnection.cancel();
    try {
      const ws = new WebSocket(this.currentUrl);
      const ifCurrent =
        <Event>(handle: (event: Event) => void) =>
        (event: Event) => {
          if (ws === this.ws) handle(event);
        };
      ws.onopen = ifCurrent(() => this.handleOpen());
      ws.onmessage = ifCurrent(({ data }) => this.events.onMessage(String(data)));
      // The next attempt starts after the close event, which always follows.
      ws.onerror = ifCurrent((event) => this.reportError("[link] failed:", event));
      ws.onclose = ifCurrent(({ code, reason }) => this.handleClose(code, reason));
      this.ws = ws;
      this.connectTimeoutTimer = setTimeout(() => {
        console.warn("[link] no connection in time, trying again");
        this.giveUpSocket("no answer");
      }, this.options.connectTimeout);
    } catch (error) {
      this.reportError("[link] no socket:", error);
      this.handleClose(LOST, "no socket");
    }
  }

  private handleOpen() {
    console.log("[link] connected:", this.currentUrl);
    clearTimeout(this.connectTimeoutTimer);
    this.isConnected = true;
    this.reconnection.reset();
    // This timer sends nothing. It only checks whether the socket is still open.
    this.heartbeatTimer = setInterval(() => {
      if (this.isOpen()) return;
      console.warn("[link] no longer open, trying again");
      this.giveUpSocket("not open any more");
    }, this.options.heartbeatInterval);
    this.events.onOpen();
  }

  private handleClose(code: number, reason: string) {
    console.log("[link] closed:", code, reason || "without a reason");
    this.dropSocket();
    const { maxReconnectAttempts: limit, reconnectInterval } = this.options;
    const isLimitReached = this.reconnection.isLimitReached(limit);
    this.events.onClose(code === NORMAL || isLimitReached);
    // The listener of `onClose` may have ended the connection, or opened a new one.
    if (code === NORMAL || !this.currentUrl || this.isSocketAlive()) return;
    if (!isLimitReached) return this.reconnection.schedule(limit, reconnectInterval);
    const error = new Error(`已达到最大重连次数: ${limit}`);
    this.reportError(`[link] no more than ${limit} attempts to reconnect`, error);
  }

  private reportError(text: string, error: unknown) {
    console.warn(text, error);
    this.events.onError(error);
  }

  /** Closes the socket and ignores its further events. */
  private dropSocket() {
    const { ws } = this;
    this.ws = undefined;
    this.isConnected = false;
    clearTimeout(this.connectTimeoutTimer);
    clearInterval(this.heartbeatTimer);
    if (!ws) return;
    // On Android, a socket that is still connecting ignores `close`. So the socket is closed again when it opens.
    ws.onopen = () => ws.close();
    ws.close();
  }

  private isSocketAlive() {
    return !!this.ws && this.ws.readyState !== WebSocket.CLOSED;
  }
}
