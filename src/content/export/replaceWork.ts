import { deleteDanceLibrary, getDanceLibraryList } from "../cloud/contentApi";
import { findOwnWork } from "./findOwnWork";

type Replacing = {
  name: string;
  robotType: string;
  /** Stores the whole work under a name. */
  store(name: string): Promise<unknown>;
  /** Once nothing is on its way to the cloud any more. */
  untilSent(): Promise<unknown>;
};

/**
 * Stores a work in place of another one. The cloud can't rename works: the new one goes there under a spare name
 * first, so that it holds the old one or the new one at any moment, and whole, whatever fails.
 */
export async function replaceWork({ name, robotType, store, untilSent }: Replacing) {
  const quietly = { silent: true };
  const spareName = await freeNameLike(name, robotType);
  const isThere = () => findOwnWork(name, robotType, quietly);
  const removeSpare = () =>
    deleteDanceLibrary(spareName, robotType, quietly).catch(() => console.warn("[export] the spare work is left"));
  try {
    await store(spareName);
    // What counts is whether it is gone, not the answer.
    await deleteDanceLibrary(name, robotType, quietly).catch(async (error) => {
      if (await isThere()) throw error;
    });
  } catch (error) {
    void untilSent()
      .then(isThere)
      .then((old) => old && removeSpare())
      .catch(() => console.warn("[export] nobody knows whether the old work is there"));
    throw error;
  }
  await store(name);
  await removeSpare();
}

async function freeNameLike(name: string, robotType: string) {
  const taken = (await getDanceLibraryList(robotType, { silent: true })).map(({ dance_name }) => dance_name);
  let number = 2;
  while (taken.includes(name + number)) number++;
  return name + number;
}
