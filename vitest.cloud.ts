import { settings } from "@/platform/settings";

import { startCloud } from "./simulator/cloud/cloud";

export type { Cloud } from "./simulator/cloud/cloud";

/**
 * Neither another test file of this run nor a browser test uses this address. Each file can therefore open the ports
 * that the app expects. To run the unit tests twice at the same time, set the variable ADDRESS of the second run to a
 * number from 1 to 254.
 */
export const ownAddress = `127.${process.env.ADDRESS ?? 0}.0.${(Number(process.env.VITEST_WORKER_ID) % 200) + 51}`;

/**
 * Starts a simulated cloud for this test file, and makes the app use it. The app looks for the simulated phone at port
 * 7100.
 */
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
