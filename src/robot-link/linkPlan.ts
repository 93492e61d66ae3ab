import { defaultOptions, type LinkOptions } from "./Connection";

type LinkPlan = LinkOptions & {
  /** The link is opened for this screen; the others take it as it is. */
  isNeeded: boolean;
  /** Whoever leads a fleet talks to each robot over a link of its own: this one ends. */
  isInTheWay: boolean;
  /** A lost link shows no toast. */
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

/** What a screen asks of the link while it is in front; whatever is not said here is the same for all. */
export function linkPlanOf(route: string): LinkPlan {
  const isNeeded = needRobot.some((start) => route.startsWith(start));
  const plan = { ...defaultOptions, isSilent: false, isNeeded, isInTheWay: route.startsWith("(swarm)") };
  // The app is starting: without a robot at hand it begins elsewhere.
  if (route === "" || route === "+not-found") {
    return { ...plan, ...oneQuietAttempt, connectTimeout: 800, isNeeded: true };
  }
  // The user joins a robot by hand, and the screen tells how it went.
  if (route === "(device)/robotConnection") return { ...plan, ...oneQuietAttempt };
  // Works without a robot; its lasting warnings would lie over what the user does there.
  if (route === "(creation)/choreograph") return { ...plan, isSilent: true };
  return plan;
}
