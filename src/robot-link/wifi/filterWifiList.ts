/** A robot's own network is named after its serial number. */
const robotPrefixes = ["HU_"];

export function isRobotWifiSsid(name = "") {
  const ssid = name.trim().toUpperCase();
  return robotPrefixes.some((prefix) => ssid.startsWith(prefix));
}

/** Filters the networks that the tablet has found: either those of robots, or all others. */
export const filterWifiList = <Network extends { SSID: string }>(list: Network[] = [], mode: "robot" | "non-robot") =>
  list.filter(({ SSID }) => isRobotWifiSsid(SSID) === (mode === "robot"));
