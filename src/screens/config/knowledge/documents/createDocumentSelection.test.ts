import { beforeEach, expect, test, vi } from "vitest";

import { useToastStore } from "@/core/overlays/toastApi";

import { type Cloud, startTestCloud } from "../../../../../vitest.cloud";
import { createDocumentSelection } from "./createDocumentSelection";

const robot = "HU_Q73_01_001";
const post = "POST /tivra-knowledge/v1/agent/datasets/use-datasets";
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
  const selection = createDocumentSelection(robot);
  await selection.read();
  return selection;
}

test("if one of two changes at once is refused, only that one is undone", async () => {
  const selection = await open();
  const before = base().enabled.documents;
  cloud.answer(post, { status: 500 });
  const refused = selection.change(change("Sales", 0, true));
  const done = selection.change(change("Sales", 1, true));
  await refused;
  expect(useToastStore.getState().toast?.title).toBe("Operation failed. Please try again.");
  cloud.recover(post);
  await done;
  expect(base().enabled.documents).toEqual([...before, group("Sales").siblings[1]]);
  expect(selection.store.getState()).toMatchObject({
    enabled: { documentIds: base().enabled.documents },
    changing: [],
  });
});

test("when the only enabled document of a group is disabled, the group is left out, too", async () => {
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
  selection.forget(deleted!);
  await selection.change(change("Sales", 0, true));
  expect(base().enabled.documents).toEqual([kept, group("Sales").siblings[0]]);
});

test("at most five documents can be enabled, also by several changes at once", async () => {
  const selection = await open();
  const changes = [0, 1, 2, 3].map((place) => selection.change(change("Sales", place, true)));
  expect(selection.store.getState().changing).toHaveLength(4);
  await Promise.all(changes);
  await vi.waitFor(() => expect(useToastStore.getState().toast?.title).toMatch(/up to 5 documents/));
  expect(posts()).toHaveLength(3);
  expect(selection.store.getState().enabled.documentIds).toEqual(base().enabled.documents);
});
