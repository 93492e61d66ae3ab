import { i18n } from "@/texts";

import { getIsProduct, getIsSim } from "./buildSwitches";
import { toastApi } from "./overlays/toastApi";
import { settings } from "./settings";
import { useUserStore } from "./useUserStore";

type Options = {
  params?: Record<string, string | number>;
  headers?: Record<string, string>;
  /** Milliseconds. */
  timeout?: number;
  validateStatus?: (status: number) => boolean;
  signal?: AbortSignal;
  /** The user is not told of a failure. */
  silent?: boolean;
};

/** Ready to show; `status` only when a reply came. */
export class RequestError extends Error {
  name = "RequestError";
  constructor(
    message: string,
    readonly status?: number,
  ) {
    super(message);
  }
}

export const BASE_URL_QUENDRA = settings.mainServerUrl;

const robotHost = () => (getIsSim() ? settings.simulatorAddress : settings.robotAddress);
export const getCopyPartyUrl = () => `http://${robotHost()}:3923`;
export const getRobotConfigUrl = () => `http://${robotHost()}:9191`;
export const getTivraUrl = () => (getIsProduct() ? settings.tivraKnowledgeUrl : settings.tivraKnowledgeBetaUrl);
export const getTivraManageUrl = () => (getIsProduct() ? settings.tivraManageUrl : settings.tivraManageBetaUrl);

/** The app's one way to cloud services and robot services; the path's first segment names the service. */
export const request = {
  get: <Body>(path: string, options?: Options) => send<Body>("GET", path, undefined, options),
  delete: <Body>(path: string, options?: Options) => send<Body>("DELETE", path, undefined, options),
  post: <Body>(path: string, body?: unknown, options?: Options) => send<Body>("POST", path, body, options),
  put: <Body>(path: string, body?: unknown, options?: Options) => send<Body>("PUT", path, body, options),
  patch: <Body>(path: string, body?: unknown, options?: Options) => send<Body>("PATCH", path, body, options),
};

// First sketch: the service table, token rules, time-outs and message choice are being written in this file.
async function send<Body>(method: string, path: string, body: unknown, options: Options = {}): Promise<Body> {
  const { token } = useUserStore.getState();
  const response = await fetch(`${settings.mainServerUrl}${path}`, {
    method,
    headers: { "Content-Type": "application/json", ...(token && { Authorization: `Bearer ${token}` }) },
    body: body === undefined ? undefined : JSON.stringify(body),
    signal: options.signal,
  }).catch(() => undefined);
  if (response?.ok) return response.json();
  const message = i18n.t("common.request.failed");
  if (!options.silent) toastApi.error(message);
  throw new RequestError(message, response?.status);
}
