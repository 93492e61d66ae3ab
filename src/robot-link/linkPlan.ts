import { defaultLinkOptions, type LinkOptions } from "./Connection";

type LinkPlan = LinkOptions & {
  /** True if the screen needs the robot, so that the app opens the link. Otherwise, the link stays as it is. */
  opensLink: boolean;
  /** True for the screens of a fleet. They end the link, since they use a separate link to each robot. */
  endsLink: boolean;
  /** True if no warning is shown when the link is lost. */
  isSilent: boolean;
};

const needRobot = [
  "(home)",
  "(console)",
  "(config)",
  "(creation)",
  "(initialization)",
  "(map)",
  "(tour)",
  "(vip)",
  "(device)/networkSetup",
  "(device)/joystickSetup",
];
const oneQuietAttempt = { maxReconnectAttempts: 0, isSilent: true };

/**
 * What a screen requires of the link while the screen is in front. `watchers/hidesLostLink.ts` lists the screens that a
 * lost link does not cover.
 */
export function linkPlanOf(route: string): LinkPlan {
  const opensLink = needRobot.some((start) => route.startsWith(start));
  const plan = { ...defaultLinkOptions, isSilent: false, opensLink, endsLink: route.startsWith("(swarm)") };
  // The app is starting. It tries to connect only once, and opens the device screen if no robot answers.
  if (route === "" || route === "+not-found") {
    return { ...plan, ...oneQuietAttempt, connectTimeout: 800, opensLink: true };
  }
  // On this screen, the user connects to a robot by hand and sees the outcome. So the app neither retries nor warns.
  if (route === "(device)/robotConnection") return { ...plan, ...oneQuietAttempt };
  // The editor works without a robot, and a lasting warning would cover the user's work.
  if (route === "(creation)/choreograph") return { ...plan, isSilent: true };
  return plan;
}
