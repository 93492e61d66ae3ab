import { Reconnection } from "./Reconnection";
import { writeLinkClosed } from "./updateRobotState";
import { useRobotStore } from "./useRobotStore";

type Timer = ReturnType<typeof setTimeout>;

/** Times are in milliseconds. Of `maxReconnectAttempts`, -1 means no limit and 0 no reconnection at all. */
export type LinkOptions = {
  reconnectInterval: number;
  heartbeatInterval: number;
  maxReconnectAttempts: number;
  connectTimeout: number;
};

type Events = {
  onOpen(): void;
  onMessage(text: string): void;
  onError(error: unknown): void;
  /** `isOver`: the robot has ended the connection in order, and is not called back. */
  onClose(isOver: boolean): void;
};

const DEFAULTS: LinkOptions = {
  reconnectInterval: 3_000,
  heartbeatInterval: 5_000,
  maxReconnectAttempts: -1,
  connectTimeout: 10_000,
};
/** Codes of a closed socket: ended in order, and gone without a word. */
const NORMAL = 1000;
const LOST = 1006;

/** Keeps a socket open to one address and tells the store. Events and timers of an older attempt change nothing. */
export class Connection {
  /** The socket has opened, and no drop was seen since. */
  isConnected = false;
  /** Empty while nothing is to be kept open. */
  currentUrl = "";

  private ws?: WebSocket;
  private isConnecting = false;
  private connectionGeneration = 0;
  private options = DEFAULTS;
  private reconnection = new Reconnection(() => this.connect(this.currentUrl, this.options));
  private connectTimeoutTimer?: Timer;
  private heartbeatTimer?: Timer;

  constructor(private events: Events) {}

  /** While there is a socket, only the options change. */
  connect(url: string, options: Partial<LinkOptions>) {
    if (url === this.currentUrl && this.isSocketAlive()) return this.updateReconnectOptions(options);
    this.currentUrl = url;
    this.updateReconnectOptions({ ...DEFAULTS, ...options });
    if (!this.isConnecting && !this.isSocketAlive()) this.open();
  }

  /** Ends the connection and forgets its address. */
  end() {
    this.connectionGeneration++;
    this.stopHeartbeat();
    this.reconnection.reset();
    clearTimeout(this.connectTimeoutTimer);
    this.dropSocket();
    this.isConnecting = this.isConnected = false;
    this.currentUrl = "";
  }

  /** For a robot that is gone although its socket stays open. */
  giveUpSocket(reason: string) {
    this.dropSocket();
    this.handleClose(LOST, reason);
  }

  isOpen() {
    return this.ws?.readyState === WebSocket.OPEN;
  }

  send(frame: string) {
    this.ws?.send(frame);
  }

  private updateReconnectOptions(options: Partial<LinkOptions>) {
    this.options = { ...this.options, ...options };
    if (this.reconnection.isLimitReached(this.options.maxReconnectAttempts)) this.reconnection.cancel();
  }

  private open() {
    console.log("尝试连接 WebSocket:", this.currentUrl);
    this.dropSocket();
    this.reconnection.cancel();
    this.isConnecting = true;
    const generation = ++this.connectionGeneration;
    const ifCurrent =
      <Event>(handle: (event: Event) => void) =>
      (event: Event) => {
        if (generation === this.connectionGeneration) handle(event);
      };
    clearTimeout(this.connectTimeoutTimer);
    this.connectTimeoutTimer = setTimeout(() => this.handleConnectTimeout(), this.options.connectTimeout);
    try {
      this.ws = new WebSocket(this.currentUrl);
      this.ws.onopen = ifCurrent(() => this.handleOpen());
      this.ws.onmessage = ifCurrent(({ data }) => this.events.onMessage(String(data)));
      this.ws.onerror = ifCurrent((event) => this.handleError(event));
      this.ws.onclose = ifCurrent(({ code, reason }) => this.handleClose(code, reason));
    } catch (error) {
      console.warn("创建 WebSocket 连接失败:", error);
      this.isConnecting = false;
      clearTimeout(this.connectTimeoutTimer);
      useRobotStore.getState().setIsConnected(false);
      this.events.onError(error);
      this.scheduleReconnect();
    }
  }

  private handleOpen() {
    console.log("WebSocket 连接成功:", this.currentUrl);
    this.isConnecting = false;
    this.isConnected = true;
    clearTimeout(this.connectTimeoutTimer);
    this.reconnection.reset();
    this.startHeartbeat();
    useRobotStore.getState().setIsConnected(true);
    this.events.onOpen();
  }

  private handleConnectTimeout() {
    const { ws } = this;
    if (!ws || this.isOpen()) return;
    console.warn("WebSocket 连接超时，关闭连接并触发重连");
    const wasAlive = this.isSocketAlive();
    this.isConnecting = false;
    this.ws = undefined;
    close(ws);
    if (wasAlive) this.scheduleReconnect();
  }

  private handleError(event: unknown) {
    console.warn("websocket 连接出错：onerror", event);
    this.events.onError(event);
    if (this.ws && this.ws.readyState < WebSocket.CLOSING) return;
    const wasConnected = this.isConnected;
    this.isConnecting = this.isConnected = false;
    this.ws = undefined;
    if (wasConnected) this.scheduleReconnect();
  }

  private handleClose(code: number, reason: string) {
    console.log("WebSocket 连接关闭:", code, reason || "无原因");
    this.isConnecting = this.isConnected = false;
    this.ws = undefined;
    this.stopHeartbeat();
    clearTimeout(this.connectTimeoutTimer);
    writeLinkClosed();
    this.events.onClose(code === NORMAL);
    if (code !== NORMAL) this.scheduleReconnect();
  }

  /** Looks at the socket only, nothing is sent. */
  private startHeartbeat() {
    this.stopHeartbeat();
    this.heartbeatTimer = setInterval(() => {
      if (!this.isConnected || this.isOpen()) return;
      console.warn("连接状态异常，WebSocket状态不是OPEN，触发重连");
      this.isConnected = false;
      useRobotStore.getState().setIsConnected(false);
      this.scheduleReconnect();
    }, this.options.heartbeatInterval);
  }

  private stopHeartbeat() {
    clearInterval(this.heartbeatTimer);
  }

  private scheduleReconnect() {
    // A listener may have ended the link, or connected it anew.
    if (!this.currentUrl || this.isConnecting) return;
    const { maxReconnectAttempts: limit, reconnectInterval } = this.options;
    if (!this.reconnection.isLimitReached(limit)) return this.reconnection.schedule(limit, reconnectInterval);
    console.warn(`WebSocket 已达到最大重连次数 (${limit})，停止重连`);
    this.events.onError(new Error(`已达到最大重连次数: ${limit}`));
  }

  /** Closes the socket and hears no more of it. */
  private dropSocket() {
    const { ws } = this;
    if (!ws) return;
    this.ws = undefined;
    ws.onerror = ws.onclose = null;
    close(ws);
  }

  private isSocketAlive() {
    return !!this.ws && this.ws.readyState !== WebSocket.CLOSED;
  }
}

function close(ws: WebSocket) {
  ws.onmessage = null;
  // On Android, a socket that is still connecting cannot be closed and opens all the same.
  ws.onopen = () => ws.close();
  ws.close();
}
