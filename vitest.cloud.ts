import { settings } from "@/platform/settings";

import { startCloud } from "./simulator/cloud/cloud";

export type { Cloud } from "./simulator/cloud/cloud";

/** No other test file of this run has it, nor has a journey: each can open the ports that the app expects. */
export const ownAddress = `127.0.0.${(Number(process.env.VITEST_WORKER_ID) % 200) + 51}`;

/** A simulated cloud of this test file's own, where the app looks for it. The phone needs port 7100. */
export async function startTestCloud(host = "localhost", port = 0) {
  const cloud = await startCloud(host, port);
  const { address } = cloud;
  Object.assign(settings, {
    simulatorAddress: host,
    mainServerUrl: `${address}/main`,
    contentUrl: `${address}/content`,
    mimoraUrl: address,
    corvaneUrl: `${address}/corvane`,
    tivraKnowledgeUrl: `${address}/tivra-knowledge`,
    tivraManageUrl: `${address}/tivra-manage`,
    analyticsUrl: `${address}/analytics`,
    analyticsBetaUrl: `${address}/analytics-beta`,
  });
  return cloud;
}
