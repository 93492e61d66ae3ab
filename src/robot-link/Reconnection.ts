/** Tries again as often as allowed. There is no back-off: every delay is the same. */
export class Reconnection {
  private attempts = 0;
  private timer?: ReturnType<typeof setTimeout>;

  constructor(private reconnect: () => void) {}

  /** A limit of -1 is none. */
  isLimitReached(limit: number) {
    return limit >= 0 && this.attempts >= limit;
  }

  /** Asked again, the delay starts anew. */
  schedule(limit: number, interval: number) {
    this.attempts++;
    this.cancel();
    this.timer = setTimeout(() => {
      this.timer = undefined;
      console.log(`[link] reconnecting (${this.attempts}/${limit < 0 ? "∞" : limit})`);
      this.reconnect();
    }, interval);
  }

  /** Whether there was anything to cancel. */
  cancel() {
    const isPending = this.timer !== undefined;
    clearTimeout(this.timer);
    this.timer = undefined;
    return isPending;
  }

  /** The link is open, or given up. */
  reset() {
    this.cancel();
    this.attempts = 0;
  }
}
