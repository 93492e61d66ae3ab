/** The pages that no screen leads to. Any other could be opened by a web page over a moving robot or unsaved work. */
const isOpen = (page: string) => /^(\(tour\)|list|swarmTemp|networkSettings)\/?(\?|$)/.test(page);

/** A link from outside. One that leads nowhere brings the app to the front as it was. */
export function redirectSystemPath({ path, initial }: { path: string; initial: boolean }) {
  if (isOpen(path.replace(/^[\w.+-]+:/, "").replace(/^\/+/, ""))) return path;
  return initial ? "/" : null;
}
