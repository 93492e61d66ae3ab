import { request } from "@/core/http/request";

/** The robot's report about its upgrade. Any field may be missing or invalid. */
export type UpgradeState = { step?: unknown; process?: unknown; version?: unknown };

const service = "/base-prefix-oss";

function post(path: string, fields: Record<string, string> = {}) {
  const form = new FormData();
  for (const [name, value] of Object.entries({ sid: "-1", ...fields })) form.append(name, value);
  return request.post(service + path, form, { headers: { Accept: "*/*" } });
}

export const download = (url: string) => post("/download", { url });
export const install = () => post("/install");
/** Downloads and installs in one go. */
export const upgradeSoft = (url: string) => post("/upgrade", { url });
/** A failed poll shows no message: "Network error" during an installation would make people switch the robot off. */
export const getUpgradeStatus = () => request.get<UpgradeState>(`${service}/upgrade_state`, { silent: true });
