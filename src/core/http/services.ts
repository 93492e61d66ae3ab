import { getIsProduction, getIsSim } from "@/core/buildSwitches";
import { useUserStore } from "@/core/useUserStore";
import { settings } from "@/platform/settings";

const robotHost = () => (getIsSim() ? settings.simulatorAddress : settings.robotAddress);
export const getCopyPartyUrl = () => `http://${robotHost()}:3923`;
export const getRobotConfigUrl = () => `http://${robotHost()}:9191`;
export const getTivraUrl = () => (getIsProduction() ? settings.tivraKnowledgeUrl : settings.tivraKnowledgeBetaUrl);
export const getTivraManageUrl = () => (getIsProduction() ? settings.tivraManageUrl : settings.tivraManageBetaUrl);

type Service = {
  prefix: string;
  base: () => string;
  /** The prefix is part of the service's own paths, so it stays in the address. */
  keepsPrefix?: boolean;
  /** The bearer token for this service. The login token is for the cloud only: a robot's network must never see it. */
  token?: () => string | null;
};

const login = () => useUserStore.getState().token;

/** The first matching prefix counts, so a longer prefix stands before a shorter one that it starts with. */
const services: Service[] = [
  { prefix: "/api", base: () => settings.mainServerUrl, keepsPrefix: true, token: login },
  // Always the robot's address: the simulator has no update service.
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

/**
 * Returns the address for a path, and the token to send. A full address gets the login token only if it belongs to our
 * cloud.
 */
export function targetOf(path: string): { address: string; token?: string | null } {
  if (/^https?:\/\//.test(path)) return { address: path, token: isOurCloud(path) ? login() : undefined };
  const service = services.find(({ prefix }) => path.startsWith(prefix));
  if (!service) return { address: path };
  const { prefix, base, keepsPrefix, token } = service;
  return { address: base() + (keepsPrefix ? path : path.slice(prefix.length)), token: token?.() };
}

function isOurCloud(address: string) {
  const bases = services.filter(({ token }) => token === login).map(({ base }) => base());
  const { origin } = new URL(address);
  return [...bases, settings.analyticsUrl, settings.analyticsBetaUrl].some((own) => new URL(own).origin === origin);
}
