/** Subscribers, called in the order in which they subscribed. If one of them fails, the others are still called. */
export class Listeners<Args extends unknown[]> {
  private listeners = new Set<(...args: Args) => void>();

  /** Returns a function that ends the subscription. */
  add = (listener: (...args: Args) => void) => {
    this.listeners.add(listener);
    return () => void this.listeners.delete(listener);
  };

  call(...args: Args) {
    this.callForEach([args]);
  }

  callForEach(calls: Args[]) {
    for (const listener of [...this.listeners]) {
      for (const args of calls) {
        // An earlier call may have ended this subscription.
        if (!this.listeners.has(listener)) break;
        try {
          listener(...args);
        } catch (error) {
          console.warn("A listener of the robot link failed:", error);
        }
      }
    }
  }
}
