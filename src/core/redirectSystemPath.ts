/**
 * The pages that a link may open, because no screen leads to them. If links could open any page, a website could cover
 * unsaved work, or a screen that is moving the robot.
 */
const isOpen = (page: string) => /^(\(tour\)|list|swarmTemp|networkSettings)\/?(\?|$)/.test(page);

/** Handles links from outside the app. A link to any other page only brings the app to the front. */
export function redirectSystemPath({ path, initial }: { path: string; initial: boolean }) {
  if (isOpen(path.replace(/^[\w.+-]+:/, "").replace(/^\/+/, ""))) return path;
  return initial ? "/" : null;
}
