/** The result of `work`. Undefined if `work` fails, or takes longer than `ms`. */
export const withTimeout = <Result>(work: Promise<Result>, ms: number) =>
  new Promise<Result | undefined>((resolve) => {
    const timer = setTimeout(() => resolve(undefined), ms);
    const end = (result?: Result) => {
      clearTimeout(timer);
      resolve(result);
    };
    work.then(end, () => end());
  });
