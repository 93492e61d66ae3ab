import { deleteDanceLibrary, getDanceLibraryList } from "../cloud/contentApi";
import { ownerNow } from "../ownerNow";
import { cleanUp } from "./cleanUps";
import { demandUnused } from "./demandUnused";
import { findOwnWork } from "./findOwnWork";

type Storing = {
  /** Identifies the work. Another work may be stored under the same name later. */
  work: unknown;
  name: string;
  robotType: string;
  /** The cloud has another work with that name, which is to be replaced. */
  replaces: boolean;
  /** Stores the whole work under a name. */
  store(name: string): Promise<unknown>;
  /** Resolves when no file is being uploaded any more. */
  untilSent(): Promise<unknown>;
};

const quietly = { silent: true };

/**
 * Works that have replaced an old one, and are only stored under a spare name so far. The key consists of the user, the
 * robot type and the intended name.
 */
const spares = new Map<string, { work: unknown; name: string }>();

/**
 * Stores a work, and replaces another one if necessary. The cloud can't rename works. So the new work is stored under a
 * spare name before the old one is deleted: whatever fails, the cloud always has one of them complete.
 */
export async function storeWork(storing: Storing) {
  const { work, name, robotType, replaces, store, untilSent } = storing;
  const { userId } = ownerNow();
  const keyOf = (workName: string) => `${userId} ${robotType} ${workName}`;
  const key = keyOf(name);
  // A spare copy must not be deleted later if it has become a work of its own: because this work now takes the copy's
  // name, or because another work takes the name that the copy was meant to have.
  for (const [other, spare] of spares)
    if (keyOf(spare.name) === key || (other === key && spare.work !== work)) spares.delete(other);

  if (replaces && !spares.has(key)) spares.set(key, { work, name: await storeAsSpare(storing) });
  const spare = spares.get(key);
  try {
    await store(name);
  } catch (error) {
    if (spare) cleanUp(name, robotType, untilSent());
    throw error;
  }
  if (!spare) return;
  spares.delete(key);
  await deleteDanceLibrary(spare.name, robotType, quietly).catch(() =>
    console.warn("[export] the spare copy was not deleted"),
  );
}

/** Stores the work under a spare name, deletes the old work, and returns the spare name. */
async function storeAsSpare({ name, robotType, store, untilSent }: Storing) {
  await demandUnused(name, robotType, quietly);
  const spare = await freeNameLike(name, robotType);
  const isThere = () => findOwnWork(name, robotType, quietly);
  try {
    await store(spare);
    // An error does not matter if the old work is gone.
    await deleteDanceLibrary(name, robotType, quietly).catch(async (error) => {
      if (await isThere()) throw error;
    });
    return spare;
  } catch (error) {
    cleanUp(spare, robotType, untilSent().then(isThere));
    throw error;
  }
}

async function freeNameLike(name: string, robotType: string) {
  const taken = (await getDanceLibraryList(robotType, quietly)).map(({ dance_name }) => dance_name);
  let number = 2;
  while (taken.includes(name + number)) number++;
  return name + number;
}
