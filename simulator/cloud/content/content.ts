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
 * The content server: the manufacturer's libraries, and the works of each account. Uploads and deletions are really
 * stored. What tests can do:
 * - `expireFiles()`: all file addresses that were sent so far answer 403 with an HTML page. New addresses are valid for
 *   `manner.lifeMs`, and files are sent after `manner.delayMs`. By hand: curl localhost:7100/cloud -d '{ "do": "expireFiles" }'
 * - `manner.bytesPerSecond` and `manner.sentShare`: videos and songs arrive slowly, or stop halfway until the share is raised.
 *   By hand: "slowFiles", "stallFiles" and, to undo both, "hurryFiles"
 * - read and change `works`, the set of all stored works: `works.clear()`, or `works.add({ ...work, name: "Copy" })`;
 *   `testWorks.ts` has those that the test user starts with
 * - simulate a failure of an endpoint: `cloud.answer("GET /content/api/v1/mimic-dance/list", { status: 500 })`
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
    works: works.all,
    manner: storage.manner,
    /** What `curl localhost:7100/cloud -d '{ "do": … }'` can do. */
    deeds: {
      expireFiles: storage.expire,
      slowFiles: storage.slow,
      stallFiles: storage.stall,
      hurryFiles: storage.hurry,
    },
    expireFiles: storage.expire,
  };
}
