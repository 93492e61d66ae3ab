import { beforeEach, expect, test, vi } from "vitest";

import { type Cloud, startTestCloud } from "../../../../../vitest.cloud";
import { createSelection } from "./createSelection";

const robot = "HU_Q73_01_001";
const path = "/tivra-knowledge/v1/agent/datasets/use-datasets";
const [read, post] = [`GET ${path}`, `POST ${path}`];
let cloud: Cloud;

beforeEach(async () => {
  cloud = await startTestCloud();
  return cloud.stop;
});

const base = () => cloud.knowledge.bases.get(robot)!;
/** The first documents of a group; at first, the robot uses two of the museum's. */
const group = (name: string) => {
  const { id, documents } = base().groups.find((found) => found.name === name)!;
  return { datasetId: id, siblings: documents.map((document) => document.id) };
};
const change = (name: string, place: number, isEnabled: boolean) => {
  const { datasetId, siblings } = group(name);
  return { documentId: siblings[place]!, isEnabled, datasetId, siblings };
};
const posts = () => cloud.received.filter(({ method }) => method === "POST");

async function open() {
  const selection = createSelection(robot);
  await selection.read();
  return selection;
}

test("nothing is posted before the selection is known, or when it cannot be read", async () => {
  const selection = createSelection(robot);
  const first = selection.change(change("Sales", 0, true));
  cloud.answer(read, { body: {} });
  await selection.read();
  expect(selection.store.getState()).toMatchObject({ state: "failed", enabled: undefined });
  expect(await first).toBeUndefined();
  expect(await selection.change(change("Sales", 0, true))).toBeUndefined();
  expect(posts()).toHaveLength(0);
});

test("of changes side by side, a refused one takes back its own document only", async () => {
  const selection = await open();
  const before = base().enabled.documents;
  cloud.answer(post, { status: 500 });
  const refused = selection.change(change("Sales", 0, true));
  const done = selection.change(change("Sales", 1, true));
  expect(await refused).toBe("refused");
  cloud.recover(post);
  expect(await done).toBe("done");
  expect(base().enabled.documents).toEqual([...before, group("Sales").siblings[1]]);
  expect(selection.store.getState()).toMatchObject({ enabled: { documentIds: base().enabled.documents }, changes: [] });
});

test("a group is left out with its last document", async () => {
  const selection = await open();
  const museum = group("Museum").datasetId;
  await selection.change(change("Museum", 0, false));
  expect(base().enabled.groups).toEqual([museum]);
  await selection.change(change("Museum", 1, false));
  expect(base().enabled).toEqual({ groups: [], documents: [] });
});

test("a deleted document is never posted again", async () => {
  const selection = await open();
  const [deleted, kept] = base().enabled.documents;
  await selection.forget(deleted!);
  await selection.change(change("Sales", 0, true));
  expect(base().enabled.documents).toEqual([kept, group("Sales").siblings[0]]);
});

test("what another tablet has changed since then is kept, and counts", async () => {
  const selection = await open();
  const [sales, museum] = [group("Sales").siblings, base().enabled.documents];
  base().enabled.documents = [museum[1]!, sales[0]!];
  await selection.change(change("Sales", 1, true));
  expect(base().enabled.documents).toEqual([museum[1], sales[0], sales[1]]);
  base().enabled.documents.push("a", "b");
  expect(await selection.change(change("Sales", 2, true))).toBe("tooMany");
  expect(selection.store.getState().enabled?.documentIds).toEqual(base().enabled.documents);
});

test("five documents can be used at a time, those on their way included", async () => {
  const selection = await open();
  cloud.knowledge.manner.answersMs = [100, 0];
  const outcomes = await Promise.all([0, 1, 2, 3].map((place) => selection.change(change("Sales", place, true))));
  expect(outcomes).toEqual(["done", "done", "done", "tooMany"]);
  expect(posts()).toHaveLength(3);
  expect(selection.store.getState().enabled?.documentIds).toEqual(base().enabled.documents);
});

test.each([
  ["done", true, "done"],
  ["not done", false, "refused"],
])("without an answer, the service is asked: it was %s", async (_, isDone, outcome) => {
  const selection = await open();
  const wish = change("Sales", 0, true);
  const { fetch } = globalThis;
  vi.spyOn(globalThis, "fetch")
    .mockImplementationOnce(fetch)
    .mockImplementationOnce(async (address, init) => {
      if (isDone) await fetch(address, init);
      throw new TypeError("The answer is lost");
    });
  expect(await selection.change(wish)).toBe(outcome);
  expect(selection.store.getState().enabled?.documentIds.includes(wish.documentId)).toBe(isDone);
});
