import type { IncomingHttpHeaders } from "node:http";

/** A call as the handlers see it; `body` is what came as JSON, or the text. */
export type Call = {
  method: string;
  path: string;
  params: Record<string, string>;
  query: URLSearchParams;
  headers: IncomingHttpHeaders;
  /** The bearer token. */
  token?: string;
  /** The body as it came. */
  bytes: Buffer;
  // Handlers check what they read, as a server must.
  body: any;
};
export type Reply = { status?: number; headers?: Record<string, string>; body?: unknown };
export type Handler = (call: Call) => Reply | Promise<Reply>;

/** The endpoints of one service: `"POST /main/api/v1/things/:id"` and what answers there. */
export type Service = Record<string, Handler>;
