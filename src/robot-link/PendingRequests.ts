import { i18n } from "@/texts";

import { LinkError, type Matcher, ResponseTimeoutError, type RobotMessage } from "./robotMessage";

type Request = { title: string; guid: string };
type PendingRequest = Request & {
  matcher: Matcher;
  resolve(reply: RobotMessage): void;
  reject(error: Error): void;
  timer: ReturnType<typeof setTimeout>;
  giveUp(): void;
  signal?: AbortSignal;
};

/** The requests that wait for a reply, oldest first. */
export class PendingRequests {
  private requests = new Set<PendingRequest>();
  /**
   * For each title, the guid of the previous request, for which nobody waits any more. The robot may answer that
   * request late or twice. Such an answer must not end the next request, for example while the robot is still dancing.
   */
  private previous = new Map<string, string>();

  /** Once `signal` is aborted, the promise never settles. */
  wait({ title, guid }: Request, matcher: Matcher, timeoutMs: number, onTimeout: () => void, signal?: AbortSignal) {
    return new Promise<RobotMessage>((resolve, reject) => {
      const timer = setTimeout(() => {
        giveUp();
        reject(new ResponseTimeoutError(i18n.t("common.websocket.responseTimeout")));
        onTimeout();
      }, timeoutMs);
      const giveUp = () => this.settle(request);
      const request = { title, guid, matcher, resolve, reject, timer, giveUp, signal };
      this.requests.add(request);
      signal?.addEventListener("abort", giveUp);
    });
  }

  /**
   * Ends the request that the message answers, and returns whether there is one. A request with the message's guid
   * comes first. Otherwise, the oldest request that accepts the message is answered, unless the message is a late
   * answer to the previous request with the same title.
   */
  take(message: RobotMessage) {
    const accepting = [...this.requests].filter(({ matcher }) => matcher(message));
    const isLate = ({ title }: Request) => !!message.guid && this.previous.get(title) === message.guid;
    const request =
      accepting.find(({ guid }) => guid === message.guid) ?? accepting.find((request) => !isLate(request));
    if (!request) return false;
    this.settle(request);
    // A reply may have no data. Callers get an empty object then.
    request.resolve({ ...message, data: Object(message.data) });
    return true;
  }

  rejectAll(reason: string) {
    for (const request of this.requests) {
      this.settle(request);
      request.reject(new LinkError(reason));
    }
  }

  private settle(request: PendingRequest) {
    clearTimeout(request.timer);
    request.signal?.removeEventListener("abort", request.giveUp);
    this.requests.delete(request);
    this.previous.set(request.title, request.guid);
  }
}
