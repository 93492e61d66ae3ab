import { expect, test, vi } from "vitest";

import { createStoredRecords } from "./createStoredRecords";
import { deviceStorage } from "./deviceStorage";

const create = () => createStoredRecords<string[]>("songs:", (stored) => (Array.isArray(stored) ? stored : []));

test("each id has its own record, which survives a restart", async () => {
  const songs = create();
  await songs.save("kim", ["a"]);
  await songs.save("lee", ["b"]);
  const restarted = create();
  expect([await restarted.load("kim"), await restarted.load("lee"), await restarted.load("")]).toEqual([
    ["a"],
    ["b"],
    [],
  ]);
  expect(await deviceStorage.getItem("songs:kim")).toBe('["a"]');
});

test.each(["{", "{}", "null"])("a record that contains %s is replaced by a valid one", async (text) => {
  await deviceStorage.setItem("songs:kim", text);
  expect(await create().load("kim")).toEqual([]);
});

test("loading waits for slow writes, and returns the latest value", async () => {
  const songs = create();
  const { setItem } = deviceStorage;
  vi.spyOn(deviceStorage, "setItem").mockImplementationOnce(async (...entry) => {
    await new Promise((resolve) => setTimeout(resolve, 50));
    await setItem(...entry);
  });
  void songs.save("kim", ["old"]);
  void songs.save("kim", ["new"]);
  expect(await songs.load("kim")).toEqual(["new"]);
});

test("errors of the storage are passed on, and the next call works again", async () => {
  const songs = create();
  await songs.save("kim", ["a"]);
  vi.spyOn(deviceStorage, "getItem").mockRejectedValueOnce(new Error("locked"));
  await expect(songs.load("kim")).rejects.toThrow("locked");
  // This text has 700,000 characters, but 2.1 MB in UTF-8. Android could not read such an entry again.
  await expect(songs.save("kim", ["曲".repeat(700_000)])).rejects.toThrow("too large");
  expect(await songs.load("kim")).toEqual(["a"]);
});
