import type { IncomingHttpHeaders } from "node:http";

/** A call as the handlers see it. `body` is the parsed JSON, or else the text. */
export type Call = {
  method: string;
  path: string;
  params: Record<string, string>;
  query: URLSearchParams;
  headers: IncomingHttpHeaders;
  /** The bearer token. */
  token?: string;
  /** The body before it is parsed. */
  bytes: Buffer;
  // `any`, because handlers have to check the data themselves.
  body: any;
};
export type Reply = { status?: number; headers?: Record<string, string>; body?: unknown };
export type Handler = (call: Call) => Reply | Promise<Reply>;

/** The endpoints of a service, such as `"POST /main/api/v1/things/:id"`, and their handlers. */
export type Service = Record<string, Handler>;
