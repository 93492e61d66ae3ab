import { activateKeepAwakeAsync, deactivateKeepAwake } from "expo-keep-awake";
import { v4 as newId } from "uuid";

/** Keeps the screen on until the returned function is called. */
export function keepScreenOn() {
  const id = newId();
  const begun = activateKeepAwakeAsync(id);
  // A browser refuses this if the page is not visible.
  begun.catch((error) => console.warn("[screen] the screen cannot be kept on", error));
  return () =>
    void begun.then(
      () => deactivateKeepAwake(id),
      () => {},
    );
}
