/** Whether a screen deals with the connection itself, or does not need it; `isRefused`: another robot has answered. */
export function hidesLostLink(route: string, isRefused: boolean) {
  if (route.startsWith("(profile)/DeviceManage")) return !isRefused;
  // A choreography is built without a robot, and must not be lost with one.
  if (route === "(creation)/choreograph") return true;
  return route.startsWith("(device)") || route.startsWith("(profile)/AccountSecurity");
}
