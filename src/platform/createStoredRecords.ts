import { createSerialQueue } from "./createSerialQueue";
import { deviceStorage } from "./deviceStorage";
import { parseStored } from "./parseStored";

/** Android can write larger entries, but can never read them again. */
const MOST_BYTES = 2_000_000;

/**
 * Stores values that survive a restart, one for each `id`, such as a user or a robot. The key is `prefix` plus `id`.
 * `load` turns the stored value into a valid one; it gets null if nothing or only damaged text is stored. Both
 * functions of the result fail if the storage fails. On Android, all records and stores together have 6 MB: use files
 * for larger data.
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
