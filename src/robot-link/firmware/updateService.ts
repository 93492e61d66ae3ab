import { request } from "@/core/http/request";

/** What the robot says of its upgrade; any field may be missing or nonsense. */
export type UpgradeState = { step?: unknown; process?: unknown; version?: unknown };

const service = "/base-prefix-oss";

function post(path: string, fields: Record<string, string> = {}) {
  const form = new FormData();
  for (const [name, value] of Object.entries({ sid: "-1", ...fields })) form.append(name, value);
  return request.post(service + path, form, { headers: { Accept: "*/*" } });
}

export const download = (url: string) => post("/download", { url });
export const install = () => post("/install");
/** A poll that nobody asked for: "Network error" while the robot installs would make people cut its power. */
export const getUpgradeStatus = () => request.get<UpgradeState>(`${service}/upgrade_state`, { silent: true });
