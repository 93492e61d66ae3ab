type Store<State> = { getState(): State; subscribe(listener: (state: State) => void): () => void };

/** Waits until the store's state meets the condition. Resolves to false if that takes longer than `timeoutMs`. */
export const until = <State>(store: Store<State>, isReached: (state: State) => boolean, timeoutMs?: number) =>
  new Promise<boolean>((resolve) => {
    if (isReached(store.getState())) return resolve(true);
    const end = (isInTime: boolean) => {
      unsubscribe();
      clearTimeout(timer);
      resolve(isInTime);
    };
    const unsubscribe = store.subscribe((state) => isReached(state) && end(true));
    const timer = timeoutMs === undefined ? undefined : setTimeout(() => end(false), timeoutMs);
  });
