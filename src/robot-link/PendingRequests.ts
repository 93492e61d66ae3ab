import { i18n } from "@/texts";

import type { Matcher, RobotMessage } from "./robotMessage";

type PendingRequest = {
  matcher: Matcher;
  resolve(reply: RobotMessage): void;
  reject(error: Error): void;
  timer: ReturnType<typeof setTimeout>;
};

/** The requests that wait for a reply, oldest first. */
export class PendingRequests {
  private requests = new Set<PendingRequest>();

  wait(matcher: Matcher, timeoutMs: number, onTimeout: () => void, signal?: AbortSignal) {
    return new Promise<RobotMessage>((resolve, reject) => {
      const timer = setTimeout(() => {
        this.requests.delete(request);
        reject(new Error(i18n.t("common.websocket.responseTimeout")));
        onTimeout();
      }, timeoutMs);
      const request = { matcher, resolve, reject, timer };
      this.requests.add(request);
      // Whoever gave up must not take the reply from the next one.
      signal?.addEventListener("abort", () => this.settle(request));
    });
  }

  /** Whether a request took the message as its reply. */
  take(text: string) {
    if (!this.requests.size) return false;
    try {
      const message = JSON.parse(text) as RobotMessage;
      const request = [...this.requests].find(({ matcher }) => matcher(message));
      if (!request) return false;
      this.settle(request);
      request.resolve(message);
      return true;
    } catch {
      return false;
    }
  }

  rejectAll(reason: string) {
    for (const request of this.requests) {
      this.settle(request);
      request.reject(new Error(reason));
    }
  }

  private settle(request: PendingRequest) {
    clearTimeout(request.timer);
    this.requests.delete(request);
  }
}
