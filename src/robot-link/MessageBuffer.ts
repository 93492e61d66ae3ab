import type { RobotMessage } from "./robotMessage";

const FLUSH_INTERVAL = 200;
const MAX_BUFFER_SIZE = 300;

/** Collects messages for 200 ms, beginning with the first. If there are too many, the oldest are dropped. */
export class MessageBuffer {
  private messages: RobotMessage[] = [];
  private timer?: ReturnType<typeof setTimeout>;

  constructor(
    private deliver: (messages: RobotMessage[]) => void,
    private onDropped: () => void,
  ) {}

  add(message: RobotMessage) {
    this.messages.push(message);
    if (this.messages.length > MAX_BUFFER_SIZE) {
      this.messages = this.messages.slice(-MAX_BUFFER_SIZE / 2);
      this.onDropped();
    }
    this.timer ??= setTimeout(() => this.deliver(this.clear()), FLUSH_INTERVAL);
  }

  /** Returns the messages that it held. */
  clear() {
    const { messages } = this;
    this.messages = [];
    clearTimeout(this.timer);
    this.timer = undefined;
    return messages;
  }
}
