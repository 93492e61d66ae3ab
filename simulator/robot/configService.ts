import { testUser } from "../cloud/accountRecords";
import { accessKeyOf } from "../cloud/registry";
import { serve } from "../serve";
import type { Service } from "../service";

/** Keeps the robot's configuration, and tells the registry of this machine's cloud whose key the robot got. */
export async function startConfigService(state: { accid: string }, address: string, port = 9191) {
  const config: Record<string, unknown> = {
    access_key: accessKeyOf(testUser),
    device_name: "Zefra 001",
    log_level: "info",
    agent: { language: "en", volume: 60 },
  };
  function announce() {
    const robot = { sn: state.accid, access_key: config.access_key };
    // Without a cloud, the robot just stays unknown to it.
    fetch(`http://${address}:7100/corvane/robots/announce`, { method: "POST", body: JSON.stringify(robot) }).catch(
      () => {},
    );
  }

  const service: Service = {
    "GET /api/config": () => ({ body: config }),
    // What is missing in the new configuration is gone.
    "POST /api/config": ({ body }) => {
      for (const field of Object.keys(config)) delete config[field];
      Object.assign(config, body);
      if (config.access_key) announce();
      return { body: { result: "success" } };
    },
  };
  return { ...(await serve(service, address, port)), config };
}
