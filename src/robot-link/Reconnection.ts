/** Reconnects as often as allowed. There is no back-off: the delay is always the same. */
export class Reconnection {
  private attempts = 0;
  private timer?: ReturnType<typeof setTimeout>;

  constructor(private reconnect: () => void) {}

  /** A `limit` of -1 means that there is no limit. */
  isLimitReached(limit: number) {
    return limit >= 0 && this.attempts >= limit;
  }

  /** If an attempt is already pending, its delay starts again. */
  schedule(limit: number, interval: number) {
    this.attempts++;
    this.cancel();
    this.timer = setTimeout(() => {
      this.timer = undefined;
      console.log(`[link] reconnecting (${this.attempts}/${limit < 0 ? "∞" : limit})`);
      this.reconnect();
    }, interval);
  }

  /** Returns whether an attempt was pending. */
  cancel() {
    const isPending = this.timer !== undefined;
    clearTimeout(this.timer);
    this.timer = undefined;
    return isPending;
  }

  /** Called when the connection is open, or no longer wanted. */
  reset() {
    this.cancel();
    this.attempts = 0;
  }
}
