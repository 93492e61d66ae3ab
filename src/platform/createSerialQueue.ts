/** Runs jobs one after another. If one fails, only its caller gets the error. */
export function createSerialQueue() {
  let latest: Promise<unknown> = Promise.resolve();
  return <Result>(work: () => Promise<Result>) => {
    const result = latest.then(work);
    latest = result.catch(() => {});
    return result;
  };
}
