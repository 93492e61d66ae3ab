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
 * The content server: the maker's libraries, and what each account has stored. Uploads and deletions are real.
 * What tests can do to it:
 * - `expireFiles()`: every file address that was given so far answers 403 with a page of HTML. New ones hold for
 *   `manner.lifeMs`, and files come `manner.delayMs` late. By hand: curl localhost:7100/cloud -d '{ "do": "expireFiles" }'
 * - `manner.bytesPerSecond` and `manner.sentShare`: films and songs come slowly, or stop in the middle until the share is more.
 *   By hand: "slowFiles", "stallFiles" and, as it was, "hurryFiles"
 * - read and change `works`, the set of all that is stored: `works.clear()`, or `works.add({ ...work, name: "Copy" })`;
 *   `testWorks.ts` says what the test user has at first
 * - let an endpoint misbehave: `cloud.answer("GET /content/api/v1/mimic-dance/list", { status: 500 })`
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
    /** By hand. */
    deeds: {
      expireFiles: storage.expire,
      slowFiles: storage.slow,
      stallFiles: storage.stall,
      hurryFiles: storage.hurry,
    },
    expireFiles: storage.expire,
  };
}
