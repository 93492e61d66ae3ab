/** A message on the robot link, in either direction. Check the content of `data` before you use it. */
export type RobotMessage<Data = Record<string, unknown>> = {
  accid?: string;
  timestamp?: number;
  title: string;
  guid: string;
  data: Data;
};

/** `isSuccess` and `isRefusal` read the result. `message` may say why the robot refuses. */
export type Reply<Data = Record<string, unknown>> = RobotMessage<{ result?: string; message?: string } & Data>;

/** Called for every message that arrives while a request waits, including pushes. */
export type Matcher = (message: RobotMessage) => boolean;

/** Once `signal` is aborted, the promise never settles. */
export type SendAndWait = (
  message: { title: string; guid: string; data: object },
  matcher: Matcher,
  timeoutMs: number,
  signal?: AbortSignal,
) => Promise<RobotMessage>;

/** A request got no answer, for example because the link is down. */
export class LinkError extends Error {
  name = "LinkError";
}
/** The robot has not answered in time. `message` can be shown to the user. */
export class ResponseTimeoutError extends LinkError {
  name = "ResponseTimeoutError";
}

/** The robot has not done what it was asked to do. If there is a message, it can be shown to the user. */
export class Refusal extends Error {
  name = "Refusal";
}
