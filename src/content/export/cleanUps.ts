import { deleteDanceLibrary } from "../cloud/contentApi";
import { ownerNow } from "../ownerNow";

let last: Promise<unknown> = Promise.resolve();

/**
 * Deletes what a failed export has left in the cloud, if `isLeft` resolves to a truthy value. If another user has
 * signed in by then, nothing is deleted: that user may have a work with the same name.
 */
export function cleanUp(name: string, robotType: string, isLeft: Promise<unknown>) {
  const { userId } = ownerNow();
  const removal = isLeft.then(
    (isIt) => isIt && ownerNow().userId === userId && deleteDanceLibrary(name, robotType, { silent: true }),
  );
  removal.catch(() => console.warn("[export] an incomplete work was not deleted"));
  last = Promise.allSettled([last, removal]);
}

/** Resolves when all clean-ups are done. Wait for this before you store a work: a clean-up might delete it. */
export const untilCleanedUp = () => last;
