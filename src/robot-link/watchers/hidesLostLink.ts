/** Whether a screen handles a lost link itself, or does not need the link. `isRefused`: another robot has answered. */
export function hidesLostLink(route: string, isRefused: boolean) {
  if (route.startsWith("(profile)/DeviceManage")) return !isRefused;
  // The editor works without a robot, and the user's work must not be covered if the link is lost.
  if (route === "(creation)/choreograph") return true;
  return route.startsWith("(device)") || route.startsWith("(profile)/AccountSecurity");
}
