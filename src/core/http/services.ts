import { getIsProduct, getIsSim } from "@/core/buildSwitches";
import { useUserStore } from "@/core/useUserStore";
import { settings } from "@/platform/settings";

const robotHost = () => (getIsSim() ? settings.simulatorAddress : settings.robotAddress);
export const getCopyPartyUrl = () => `http://${robotHost()}:3923`;
export const getRobotConfigUrl = () => `http://${robotHost()}:9191`;
export const getTivraUrl = () => (getIsProduct() ? settings.tivraKnowledgeUrl : settings.tivraKnowledgeBetaUrl);
export const getTivraManageUrl = () => (getIsProduct() ? settings.tivraManageUrl : settings.tivraManageBetaUrl);

type Service = {
  prefix: string;
  base: () => string;
  /** The prefix belongs to the service's own paths. */
  keepsPrefix?: boolean;
  /** The bearer token of a call: the login for the cloud only, never for what answers on a robot's network. */
  token?: () => string | null;
};

const login = () => useUserStore.getState().token;

/** The first whose prefix a path begins with: of two alike, the longer one stands first. */
const services: Service[] = [
  { prefix: "/api", base: () => settings.mainServerUrl, keepsPrefix: true, token: login },
  // The update service has no stand-in at the simulator.
  { prefix: "/base-prefix-oss", base: () => `http://${settings.robotAddress}:8080` },
  { prefix: "/mimora", base: () => settings.mimoraUrl, keepsPrefix: true, token: login },
  { prefix: "/base-prefix-app-data-hub", base: () => settings.contentUrl, token: login },
  { prefix: "/base-prefix-copy-party", base: getCopyPartyUrl },
  { prefix: "/base-prefix-tivra-manage", base: getTivraManageUrl, token: () => settings.tivraManageApiToken },
  { prefix: "/base-prefix-tivra", base: getTivraUrl, token: () => settings.tivraKnowledgeApiToken },
  { prefix: "/base-prefix-robot-config", base: getRobotConfigUrl },
  { prefix: "/base-prefix-corvane", base: () => settings.corvaneUrl, token: login },
  { prefix: "/base-prefix-robot-panel", base: () => `https://${settings.robotPanelAddress}:8091` },
];

/** Where a path leads, and the token that goes there. A full address gets the login only if it is of our own cloud. */
export function route(path: string): { address: string; token?: string | null } {
  if (/^https?:\/\//.test(path)) return { address: path, token: isOurCloud(path) ? login() : undefined };
  const service = services.find(({ prefix }) => path.startsWith(prefix));
  if (!service) return { address: path };
  const { prefix, base, keepsPrefix, token } = service;
  return { address: base() + (keepsPrefix ? path : path.slice(prefix.length)), token: token?.() };
}

function isOurCloud(address: string) {
  const { mainServerUrl, contentUrl, mimoraUrl, corvaneUrl, analyticsUrl, analyticsBetaUrl } = settings;
  const { origin } = new URL(address);
  return [mainServerUrl, contentUrl, mimoraUrl, corvaneUrl, analyticsUrl, analyticsBetaUrl].some(
    (own) => new URL(own).origin === origin,
  );
}
