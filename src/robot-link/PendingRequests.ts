import { i18n } from "@/texts";

import { LinkError, type Matcher, ResponseTimeoutError, type RobotMessage } from "./robotMessage";

type Request = { title: string; guid: string };
type PendingRequest = Request & {
  matcher: Matcher;
  resolve(reply: RobotMessage): void;
  reject(error: Error): void;
  timer: ReturnType<typeof setTimeout>;
  /** Stops waiting for the reply. */
  giveUp(): void;
  signal?: AbortSignal;
};

/** The requests that wait for a reply, oldest first. */
export class PendingRequests {
  private requests = new Set<PendingRequest>();
  /**
   * Guids of requests that nobody waits for any more. Their late replies must not be taken for the reply to another
   * request.
   */
  private givenUp = new Set<string>();
  /**
   * By title, the guid of the last request that was answered. If the robot repeats that answer, it must not be taken
   * for the reply to the next request.
   */
  private answered = new Map<string, string>();

  /** Once `signal` is aborted, the promise never settles. */
  wait({ title, guid }: Request, matcher: Matcher, timeoutMs: number, onTimeout: () => void, signal?: AbortSignal) {
    return new Promise<RobotMessage>((resolve, reject) => {
      const timer = setTimeout(() => {
        request.giveUp();
        reject(new ResponseTimeoutError(i18n.t("common.websocket.responseTimeout")));
        onTimeout();
      }, timeoutMs);
      const giveUp = () => {
        this.settle(request);
        this.givenUp.add(guid);
      };
      const request = { title, guid, matcher, resolve, reject, timer, giveUp, signal };
      this.requests.add(request);
      signal?.addEventListener("abort", giveUp);
    });
  }

  /**
   * Returns whether a request took the message as its reply. That is the request with the same guid or, if there is
   * none, the oldest one that accepts any guid.
   */
  take(message: RobotMessage) {
    const accepting = [...this.requests].filter(({ matcher }) => matcher(message));
    const own = accepting.find(({ guid }) => guid === message.guid);
    const isNews = ({ title }: Request) => this.answered.get(title) !== message.guid;
    const request = own ?? (this.givenUp.has(message.guid) ? undefined : accepting.find(isNews));
    if (!request) return false;
    this.settle(request);
    this.answered.set(request.title, request.guid);
    // A reply may have no data.
    request.resolve({ ...message, data: Object(message.data) });
    return true;
  }

  rejectAll(reason: string) {
    for (const request of this.requests) {
      request.giveUp();
      request.reject(new LinkError(reason));
    }
  }

  private settle(request: PendingRequest) {
    clearTimeout(request.timer);
    request.signal?.removeEventListener("abort", request.giveUp);
    this.requests.delete(request);
  }
}
