import type { Service } from "../../service";
import type { Records } from "../accountRecords";
import { createOfficialLibrary } from "./officialLibrary";
import { createOwnDances } from "./ownDances";
import { createStorage } from "./storage";
import { createTeachings } from "./teachings";
import { addTestWorks } from "./testWorks";
import { createTutorials } from "./tutorials";
import { createWorks } from "./works";

/**
 * The content server: the manufacturer's libraries, and the works of each account. `testWorks.ts` has the works that
 * the test user starts with.
 */
export function createContent(records: Records) {
  const storage = createStorage();
  const works = createWorks();
  addTestWorks(records, works);
  const parts = [
    storage,
    createOfficialLibrary(records, storage),
    createOwnDances(records, works, storage),
    createTeachings(records, works, storage),
    createTutorials(storage),
  ];
  return {
    service: Object.assign({}, ...parts.map(({ service }) => service)) as Service,
    storage,
    /** All stored works. Tests may add and remove some. */
    works: works.all,
    manner: storage.manner,
    expireFiles: storage.expire,
  };
}
