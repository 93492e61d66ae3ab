/** What goes over the robot link, in both directions. */
export type RobotMessage<Data = Record<string, unknown>> = {
  accid?: string;
  timestamp?: number;
  title: string;
  guid: string;
  data: Data;
};

/** The robot did it only when `result` is "success"; otherwise `message` may say why. */
export type Reply<Data = object> = RobotMessage<{ result?: string; message?: string } & Data>;

/** Sees every message that comes while a request waits, pushes too. */
export type Matcher = (message: RobotMessage) => boolean;

export type SendAndWait = (
  message: { title: string; guid: string; data: object },
  matcher: Matcher,
  timeoutMs: number,
  signal?: AbortSignal,
) => Promise<RobotMessage>;
