import { activateKeepAwakeAsync, deactivateKeepAwake } from "expo-keep-awake";
import { v4 as newId } from "uuid";

/** The screen does not go dark by itself until the returned function is called. */
export function keepScreenOn() {
  const id = newId();
  const begun = activateKeepAwakeAsync(id);
  // Refused to a browser's page that is not in front.
  begun.catch((error) => console.warn("[screen] it may go dark", error));
  return () =>
    void begun.then(
      () => deactivateKeepAwake(id),
      () => {},
    );
}
