import { testUser } from "../../cloud/accountRecords";
import type { Service } from "../../service";
import type { Host } from "./host";

/** Stores the robot's configuration, and tells the cloud whose key the robot has. */
export async function startConfigService(host: Host, state: { accid: string }, cloud?: string) {
  const config: Record<string, unknown> = {
    access_key: testUser.accessKey,
    device_name: "Zefra 001",
    log_level: "info",
    agent: { language: "en", volume: 60 },
  };
  function announce() {
    const robot = { sn: state.accid, access_key: config.access_key };
    // If the cloud can't be reached, it does not learn of the robot.
    fetch(`${cloud}/corvane/robots/announce`, { method: "POST", body: JSON.stringify(robot) }).catch(() => {});
  }

  const service: Service = {
    "GET /api/config": () => ({ body: config }),
    // The new configuration replaces the old one completely.
    "POST /api/config": ({ body }) => {
      for (const field of Object.keys(config)) delete config[field];
      Object.assign(config, body);
      if (cloud && config.access_key) announce();
      return { body: { result: "success" } };
    },
  };
  return { ...(await host(service, 9191)), config };
}
