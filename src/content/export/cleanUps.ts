import { deleteDanceLibrary } from "../cloud/contentApi";
import { ownerNow } from "../ownerNow";

let last: Promise<unknown> = Promise.resolve();

/**
 * Removes from the cloud what an export has left there, once `isLeft` tells so. Somebody else may have signed in by
 * then: his own work of that name stays.
 */
export function cleanUp(name: string, robotType: string, isLeft: Promise<unknown>) {
  const { userId } = ownerNow();
  const removal = isLeft.then(
    (isIt) => isIt && ownerNow().userId === userId && deleteDanceLibrary(name, robotType, { silent: true }),
  );
  removal.catch(() => console.warn("[export] a part of a work is left"));
  last = Promise.allSettled([last, removal]);
}

/** What is stored next waits for that: it would go, too. */
export const cleanedUp = () => last;
