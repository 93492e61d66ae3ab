/** Whether the work succeeds. Its error is ignored. */
export const succeeds = (work: Promise<unknown>) =>
  work.then(
    () => true,
    () => false,
  );
