import { settings } from "@/platform/settings";

import { startCloud } from "./simulator/cloud/cloud";

export type { Cloud } from "./simulator/cloud/cloud";

/** A simulated cloud of this test file's own, where the app looks for it. */
export async function startTestCloud() {
  const cloud = await startCloud("localhost", 0);
  const { address } = cloud;
  Object.assign(settings, {
    mainServerUrl: `${address}/main`,
    contentUrl: `${address}/content`,
    mimoraUrl: `${address}/mimora`,
    corvaneUrl: `${address}/corvane`,
    analyticsUrl: `${address}/analytics`,
    analyticsBetaUrl: `${address}/analytics-beta`,
  });
  return cloud;
}
