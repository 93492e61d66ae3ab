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
/** The ids of a group and of its documents. At the start of a test, the robot uses two documents of the museum. */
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

test("nothing is sent before the selection is known, or if it cannot be read", async () => {
  const selection = createSelection(robot);
  const first = selection.change(change("Sales", 0, true));
  cloud.answer(read, { body: {} });
  await selection.read();
  expect(selection.store.getState()).toMatchObject({ state: "failed" });
  expect(await first).toBeUndefined();
  expect(await selection.change(change("Sales", 0, true))).toBeUndefined();
  expect(posts()).toHaveLength(0);
});

test("if one of several changes is refused, only that one is undone", async () => {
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

test("when the last document of a group is disabled, the group is left out, too", async () => {
  const selection = await open();
  const museum = group("Museum").datasetId;
  await selection.change(change("Museum", 0, false));
  expect(base().enabled.groups).toEqual([museum]);
  await selection.change(change("Museum", 1, false));
  expect(base().enabled).toEqual({ groups: [], documents: [] });
});

test("a deleted document is never sent again", async () => {
  const selection = await open();
  const [deleted, kept] = base().enabled.documents;
  await selection.forget(deleted!);
  await selection.change(change("Sales", 0, true));
  expect(base().enabled.documents).toEqual([kept, group("Sales").siblings[0]]);
});

test("at most five documents can be enabled, including those that are still being enabled", async () => {
  const selection = await open();
  cloud.knowledge.manner.answersMs = [100, 0];
  const outcomes = await Promise.all([0, 1, 2, 3].map((place) => selection.change(change("Sales", place, true))));
  expect(outcomes).toEqual(["done", "done", "done", "tooMany"]);
  expect(posts()).toHaveLength(3);
  expect(selection.store.getState().enabled.documentIds).toEqual(base().enabled.documents);
});

test.each([
  ["made", true, "done"],
  ["not made", false, "refused"],
])("without an answer, the service is asked whether the change was made: it was %s", async (_, isDone, outcome) => {
  const selection = await open();
  const wish = change("Sales", 0, true);
  const { fetch } = globalThis;
  vi.spyOn(globalThis, "fetch").mockImplementationOnce(async (address, init) => {
    if (isDone) await fetch(address, init);
    throw new TypeError("The answer is lost");
  });
  expect(await selection.change(wish)).toBe(outcome);
  expect(selection.store.getState().enabled.documentIds.includes(wish.documentId)).toBe(isDone);
});
