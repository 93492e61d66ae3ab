/** What goes over the robot link, in both directions. What is in `data` must be looked at before it is used. */
export type RobotMessage<Data = Record<string, unknown>> = {
  accid?: string;
  timestamp?: number;
  title: string;
  guid: string;
  data: Data;
};

/** `isSuccess` and `isRefusal` tell how it went; `message` may say why it went wrong. */
export type Reply<Data = Record<string, unknown>> = RobotMessage<{ result?: string; message?: string } & Data>;

/** Sees every message that comes while a request waits, pushes too. */
export type Matcher = (message: RobotMessage) => boolean;

/** Once `signal` is aborted, nobody waits any more: the promise stays open for ever. */
export type SendAndWait = (
  message: { title: string; guid: string; data: object },
  matcher: Matcher,
  timeoutMs: number,
  signal?: AbortSignal,
) => Promise<RobotMessage>;

/** The robot has not answered in time. Its message is ready to show. */
export class ResponseTimeoutError extends Error {
  name = "ResponseTimeoutError";
}
