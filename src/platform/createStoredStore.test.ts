import { beforeEach, expect, test, vi } from "vitest";

import { createStoredStore } from "./createStoredStore";
import { deviceStorage } from "./deviceStorage";
import { protectedStorage } from "./protectedStorage";

type State = { name: string; key: string; draft: string };

const start = { name: "", key: "", draft: "" };
const open = (name: string) => JSON.stringify({ state: { name }, version: 0 });
const hidden = (key: string) => JSON.stringify({ key });
const create = () => createStoredStore<State>("test", { saved: ["name"], secret: ["key"] }, () => start);
type Store = ReturnType<typeof create>;
const isLoaded = (store: Store) => vi.waitFor(() => expect(store.getState()._hasHydrated).toBe(true));
const isStored = (name: string, key: string) =>
  vi.waitFor(async () =>
    expect([await deviceStorage.getItem("test"), await protectedStorage.get("test")]).toEqual([
      open(name),
      hidden(key),
    ]),
  );

const { setItem } = deviceStorage;
const writing = { open: vi.spyOn(deviceStorage, "setItem"), hidden: vi.spyOn(protectedStorage, "set") };
const written = () => [writing.open, writing.hidden].map(({ mock }) => mock.calls.map(([, text]) => text));
const forgetWrites = () => [writing.open, writing.hidden].forEach((write) => write.mockClear());

beforeEach(async () => {
  vi.spyOn(console, "warn").mockImplementation(() => {});
  await deviceStorage.setItem("test", open("Kim"));
  await protectedStorage.set("test", hidden("k1"));
  forgetWrites();
});

test.each([null, 7, {}, ["Kim"]])("a stored %j counts as missing if a text is expected", async (name) => {
  await deviceStorage.setItem("test", JSON.stringify({ state: { name } }));
  const store = create();
  await isLoaded(store);
  expect(store.getState()).toMatchObject({ name: "", key: "k1" });
});

test("only changed fields are written, and nothing at the start", async () => {
  const store = create();
  await isLoaded(store);
  expect(store.getState()).toMatchObject({ name: "Kim", key: "k1" });
  store.setState({ draft: "unsaved" });
  store.setState({ name: "Lee" });
  await isStored("Lee", "k1");
  store.setState({ key: "k2" });
  await isStored("Lee", "k2");
  expect(written()).toEqual([[open("Lee")], [hidden("k2")]]);
});

test("a slow write never overwrites a newer one, and waiting writes are combined", async () => {
  const store = create();
  await isLoaded(store);
  let finish = () => {};
  const isSlow = new Promise<void>((resolve) => (finish = resolve));
  writing.open.mockImplementationOnce(async (...entry) => {
    await isSlow;
    await setItem(...entry);
  });
  for (const name of ["a", "b", "c"]) {
    store.setState({ name });
    await Promise.resolve();
  }
  finish();
  await isStored("c", "k1");
  expect(written()[0]).toEqual([open("a"), open("c")]);
});

test("if a write fails, the value is written with the next change", async () => {
  const store = create();
  await isLoaded(store);
  writing.hidden.mockRejectedValueOnce(new Error("locked"));
  store.setState({ key: "k2" });
  await vi.waitFor(() => expect(console.warn).toHaveBeenCalled());
  store.setState({ name: "Lee" });
  await isStored("Lee", "k2");
});

test("if stored values cannot be read, they are kept for the next start", async () => {
  vi.spyOn(protectedStorage, "get").mockRejectedValueOnce(new Error("locked"));
  const store = create();
  await isLoaded(store);
  expect(store.getState()).toMatchObject(start);
  store.setState({ draft: "unsaved" });
  const next = create();
  await isLoaded(next);
  expect(next.getState()).toMatchObject({ name: "Kim", key: "k1" });
});

test("a change after a failed read keeps the other stored values", async () => {
  vi.spyOn(protectedStorage, "get").mockRejectedValueOnce(new Error("locked"));
  const store = create();
  await isLoaded(store);
  store.setState({ key: "k2" });
  await isStored("Kim", "k2");
  expect(store.getState()).toMatchObject({ name: "Kim", key: "k2" });
});

test("a value that is set while the store is loading replaces the stored one", async () => {
  const store = create();
  store.setState({ name: "Lee" });
  await isLoaded(store);
  expect(store.getState()).toMatchObject({ name: "Lee", key: "k1" });
  await isStored("Lee", "k1");
});
