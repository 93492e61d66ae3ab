import { i18n } from "@/texts";

import { type Matcher, ResponseTimeoutError, type RobotMessage } from "./robotMessage";

type Question = { title: string; guid: string };
type PendingRequest = Question & {
  matcher: Matcher;
  resolve(reply: RobotMessage): void;
  reject(error: Error): void;
  timer: ReturnType<typeof setTimeout>;
  /** Whoever waited has given up. */
  giveUp(): void;
  signal?: AbortSignal;
};

/** The requests that wait for a reply, oldest first. */
export class PendingRequests {
  private requests = new Set<PendingRequest>();
  /** What is said under these guids concerns nobody any more. */
  private givenUp = new Set<string>();
  /** By title, the guid of the last request that got its answer: said twice, it is not the next one's. */
  private answered = new Map<string, string>();

  /** Once `signal` is aborted, the promise stays open for ever. */
  wait({ title, guid }: Question, matcher: Matcher, timeoutMs: number, onTimeout: () => void, signal?: AbortSignal) {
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

  /** Whether a request took the message as its reply: its own, else the oldest that accepts one under any guid. */
  take(message: RobotMessage) {
    const accepting = [...this.requests].filter(({ matcher }) => matcher(message));
    const own = accepting.find(({ guid }) => guid === message.guid);
    const isNews = ({ title }: Question) => this.answered.get(title) !== message.guid;
    const request = own ?? (this.givenUp.has(message.guid) ? undefined : accepting.find(isNews));
    if (!request) return false;
    this.settle(request);
    this.answered.set(request.title, request.guid);
    // A robot may answer with the title alone.
    request.resolve({ ...message, data: Object(message.data) });
    return true;
  }

  rejectAll(reason: string) {
    for (const request of this.requests) {
      request.giveUp();
      request.reject(new Error(reason));
    }
  }

  private settle(request: PendingRequest) {
    clearTimeout(request.timer);
    request.signal?.removeEventListener("abort", request.giveUp);
    this.requests.delete(request);
  }
}
