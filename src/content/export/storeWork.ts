import { deleteDanceLibrary, getDanceLibraryList } from "../cloud/contentApi";
import { ownerNow } from "../ownerNow";
import { cleanUp } from "./cleanUps";
import { findOwnWork } from "./findOwnWork";

type Storing = {
  /** Tells it from others that are stored under its name later. */
  work: unknown;
  name: string;
  robotType: string;
  /** The cloud holds another work of that name, which goes. */
  replaces: boolean;
  /** Stores the whole work under a name. */
  store(name: string): Promise<unknown>;
  /** Once nothing is on its way to the cloud any more. */
  untilSent(): Promise<unknown>;
};

const quietly = { silent: true };

/** Where works lie that the cloud did not take under their own name, once the old one was gone. */
const spares = new Map<string, { work: unknown; name: string }>();

/**
 * Stores a work, also in place of another one. The cloud can't rename works: then the new one goes there under a spare
 * name first, so that it holds the old one or the new one at any moment, and whole, whatever fails.
 */
export async function storeWork(storing: Storing) {
  const { work, name, robotType, replaces, store, untilSent } = storing;
  const { userId } = ownerNow();
  const keyOf = (workName: string) => `${userId} ${robotType} ${workName}`;
  const key = keyOf(name);
  // It is a work of its own from now on: another one takes its name, or the one that it was to have.
  for (const [other, spare] of spares)
    if (keyOf(spare.name) === key || (other === key && spare.work !== work)) spares.delete(other);

  if (replaces && !spares.has(key)) spares.set(key, { work, name: await makeRoom(storing) });
  const spare = spares.get(key);
  try {
    await store(name);
  } catch (error) {
    if (spare) cleanUp(name, robotType, untilSent());
    throw error;
  }
  if (!spare) return;
  spares.delete(key);
  await deleteDanceLibrary(spare.name, robotType, quietly).catch(() => console.warn("[export] a spare copy is left"));
}

/** Stores a work under a spare name, which it gives back, and removes the one whose name it is to have. */
async function makeRoom({ name, robotType, store, untilSent }: Storing) {
  const spare = await freeNameLike(name, robotType);
  const isThere = () => findOwnWork(name, robotType, quietly);
  try {
    await store(spare);
    // What counts is whether it is gone, not the answer.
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
