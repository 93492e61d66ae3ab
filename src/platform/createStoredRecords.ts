import { createSerialQueue } from "./createSerialQueue";
import { deviceStorage } from "./deviceStorage";
import { parseStored } from "./parseStored";

/** Android writes more than that into one entry, and can never read it again. */
const MOST_BYTES = 2_000_000;

/**
 * Values that survive a restart, one for each user, robot or whatever `id` names, under `prefix` and that id. `load`
 * makes what was stored fit for use; it gets nothing where there is none, or only damaged text. Both `load` and `save`
 * fail when storage does. All records and stores together have 6 MB on Android: what is larger belongs into files.
 */
export function createStoredRecords<Value>(prefix: string, load: (stored: unknown) => Value) {
  const inTurn = createSerialQueue();
  return {
    load: (id: string) => inTurn(async () => load(parseStored(await deviceStorage.getItem(prefix + id)))),
    save: (id: string, value: Value) =>
      inTurn(async () => {
        const text = JSON.stringify(value);
        if (new TextEncoder().encode(text).length > MOST_BYTES) throw new Error(`${prefix}${id} is too large`);
        await deviceStorage.setItem(prefix + id, text);
      }),
  };
}
