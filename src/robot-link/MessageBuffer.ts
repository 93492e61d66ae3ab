const FLUSH_INTERVAL = 200;
const MAX_BUFFER_SIZE = 300;

/** Gathers messages from the first one on for 200 ms. When they come too fast, the oldest are lost. */
export class MessageBuffer {
  private texts: string[] = [];
  private timer?: ReturnType<typeof setTimeout>;

  constructor(private deliver: (texts: string[]) => void) {}

  add(text: string) {
    this.texts.push(text);
    if (this.texts.length > MAX_BUFFER_SIZE) this.texts = this.texts.slice(-MAX_BUFFER_SIZE / 2);
    this.timer ??= setTimeout(() => this.deliver(this.clear()), FLUSH_INTERVAL);
  }

  /** Gives back what it held. */
  clear() {
    const { texts } = this;
    this.texts = [];
    clearTimeout(this.timer);
    this.timer = undefined;
    return texts;
  }
}
