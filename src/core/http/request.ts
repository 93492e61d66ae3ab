import { toastApi } from "@/core/overlays/toastApi";
import { i18n } from "@/texts";

import { fetchReply, isSuccessStatus } from "./fetchReply";
import { failureText } from "./failureText";
import { targetOf } from "./services";

export type RequestOptions = {
  /** Query parameters; those without a value are left out. */
  params?: Record<string, string | number | boolean | null | undefined>;
  headers?: Record<string, string>;
  /** In milliseconds. Default: 10 seconds, or two minutes if the path contains "upload". */
  timeout?: number;
  /** Which statuses count as success. Default: 200 to 299. */
  validateStatus?: (status: number) => boolean;
  /** Lets the caller cancel the call, which then rejects with a `CanceledError`. */
  signal?: AbortSignal;
  /** A failure of this call is not shown to the user. */
  silent?: boolean;
  /** The reply is a text file: it is not parsed, even if it is valid JSON. */
  isText?: boolean;
};

/** Options for calls that can be cancelled, or whose failure is not shown. */
export type CallOptions = Pick<RequestOptions, "signal" | "silent">;

/** `message` was shown to the user, unless the call is `silent`. `status` is missing if there was no reply. */
export class RequestError extends Error {
  name = "RequestError";
  constructor(
    message: string,
    readonly status?: number,
  ) {
    super(message);
  }
}

/** The caller has cancelled the call: nothing is shown or logged. */
export class CanceledError extends RequestError {
  name = "CanceledError";
}

/**
 * All calls to cloud and robot services go through here. The beginning of the path selects the service (`services.ts`).
 * The body is sent as JSON, except for form data, and for text or bytes that have a "Content-Type" of their own.
 */
export const request = {
  get: <Body>(path: string, options?: RequestOptions) => send<Body>("GET", path, undefined, options),
  delete: <Body>(path: string, options?: RequestOptions) => send<Body>("DELETE", path, undefined, options),
  post: <Body>(path: string, body?: unknown, options?: RequestOptions) => send<Body>("POST", path, body, options),
  put: <Body>(path: string, body?: unknown, options?: RequestOptions) => send<Body>("PUT", path, body, options),
  patch: <Body>(path: string, body?: unknown, options?: RequestOptions) => send<Body>("PATCH", path, body, options),
};

async function send<Body>(method: string, path: string, body: unknown, options: RequestOptions = {}): Promise<Body> {
  const { params, signal, silent, isText, validateStatus = isSuccessStatus } = options;
  let address = path;
  let init: RequestInit;
  const failure = (message: string, status?: number) => {
    // Log neither the query nor the body: they can contain passwords and codes.
    console.warn("[request] failed:", method, address.replace(/[?#].*/s, ""), "status:", status, "msg:", message);
    if (!silent) toastApi.error(message);
    return new RequestError(message, status);
  };

  try {
    const target = targetOf(path);
    address = target.address + queryOf(target.address, params);
    const headers = headersOf(options.headers, target.token);
    init = { method, headers, body: encode(body, headers) };
  } catch (error) {
    throw failure((error instanceof Error && error.message) || i18n.t("common.request.failed"));
  }
  const { timeout = path.includes("upload") ? 120_000 : 10_000 } = options;
  const reply = await fetchReply(address, { ...init, signal, timeout, isText });
  if (!reply && signal?.aborted) throw new CanceledError(i18n.t("common.request.networkError"));
  if (!reply) throw failure(i18n.t("common.request.networkError"));
  if (!validateStatus(reply.status)) throw failure(failureText(reply.status, reply.body), reply.status);
  return (reply.body ?? {}) as Body;
}

function queryOf(address: string, params: RequestOptions["params"] = {}) {
  const query = new URLSearchParams();
  for (const [name, value] of Object.entries(params)) if (value != null) query.append(name, String(value));
  const text = query.toString();
  return text && (address.includes("?") ? "&" : "?") + text;
}

function headersOf(own: RequestOptions["headers"], token?: string | null) {
  const headers = new Headers(own);
  if (!headers.has("Content-Type")) headers.set("Content-Type", "application/json");
  // On a redirect to another host, `fetch` drops this header by itself, on Android as well as in browsers.
  if (token) headers.set("Authorization", `Bearer ${token}`);
  headers.set("Accept-Language", i18n.resolvedLanguage ?? i18n.language ?? "en");
  return headers;
}

function encode(body: unknown, headers: Headers) {
  if (body instanceof FormData) {
    // `fetch` sets this header itself, since it contains the boundary between the parts of the form.
    headers.delete("Content-Type");
    return body;
  }
  const isReady = typeof body === "string" || ArrayBuffer.isView(body) || body instanceof Blob;
  if (isReady && headers.get("Content-Type") !== "application/json") return body as BodyInit;
  return body === undefined ? undefined : JSON.stringify(body);
}
