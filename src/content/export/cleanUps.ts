let last: Promise<unknown> = Promise.resolve();

/** Removes from the cloud what an export has left there. */
export const cleanUp = (work: Promise<unknown>) => void (last = Promise.allSettled([last, work]));

/** What is stored next waits for that: it would go, too. */
export const cleanedUp = () => last;
