import type { RobotMessage } from "./robotMessage";

const COLLECTING_MS = 200;
const MOST_MESSAGES = 300;

/**
 * Collects messages for a moment, and then delivers all of them together. If there are too many, the oldest are
 * dropped.
 */
export class MessageBuffer {
  private messages: RobotMessage[] = [];
  private timer?: ReturnType<typeof setTimeout>;

  constructor(
    private deliver: (messages: RobotMessage[]) => void,
    private onDropped: () => void,
  ) {}

  add(message: RobotMessage) {
    this.messages.push(message);
    if (this.messages.length > MOST_MESSAGES) {
      this.messages = this.messages.slice(-MOST_MESSAGES / 2);
      this.onDropped();
    }
    this.timer ??= setTimeout(() => this.deliver(this.clear()), COLLECTING_MS);
  }

  /** Empties the buffer, and returns its messages. */
  clear() {
    const { messages } = this;
    this.messages = [];
    clearTimeout(this.timer);
    this.timer = undefined;
    return messages;
  }
}
