import { expect, test, vi } from "vitest";

import { createStoredRecords } from "./createStoredRecords";
import { deviceStorage } from "./deviceStorage";

const create = () => createStoredRecords<string[]>("songs:", (stored) => (Array.isArray(stored) ? stored : []));

test("each id has a record of its own, which survives a restart", async () => {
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

test.each(["{", "{}", "null"])("a record that reads %s is made fit for use", async (text) => {
  await deviceStorage.setItem("songs:kim", text);
  expect(await create().load("kim")).toEqual([]);
});

test("whoever loads gets what was saved last, however slowly", async () => {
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

test("a failure of storage is told and ends nothing else", async () => {
  const songs = create();
  await songs.save("kim", ["a"]);
  vi.spyOn(deviceStorage, "getItem").mockRejectedValueOnce(new Error("locked"));
  await expect(songs.load("kim")).rejects.toThrow("locked");
  // 2 MB as they are stored, although the text is shorter: Android could not read it again.
  await expect(songs.save("kim", ["曲".repeat(700_000)])).rejects.toThrow("too large");
  expect(await songs.load("kim")).toEqual(["a"]);
});
