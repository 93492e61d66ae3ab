/**
 * The pages that a link may open, because no screen leads to them. If it could open any other page, a website could put
 * one over a moving robot or unsaved work.
 */
const isOpen = (page: string) => /^(\(tour\)|list|swarmTemp|networkSettings)\/?(\?|$)/.test(page);

/** Handles links from outside the app. A link to any other page only brings the app to the front. */
export function redirectSystemPath({ path, initial }: { path: string; initial: boolean }) {
  if (isOpen(path.replace(/^[\w.+-]+:/, "").replace(/^\/+/, ""))) return path;
  return initial ? "/" : null;
}
