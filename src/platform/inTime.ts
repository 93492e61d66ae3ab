/** What came of `work`; nothing when it has failed, or has taken longer than `ms`. */
export const inTime = <Result>(work: Promise<Result>, ms: number) =>
  new Promise<Result | undefined>((resolve) => {
    const timer = setTimeout(() => resolve(undefined), ms);
    const end = (result?: Result) => {
      clearTimeout(timer);
      resolve(result);
    };
    work.then(end, () => end());
  });
