import { beforeAll, beforeEach, expect, test, vi } from "vitest";

import { keepFilesInMemory, toastNow } from "@/content/run/simulated";
import { useToastStore } from "@/core/overlays/toastApi";
import { useUserStore } from "@/core/useUserStore";
import { deviceStorage } from "@/platform/deviceStorage";
import { files } from "@/platform/files";

import { fileExists } from "./importedFiles";
import { deleteImportedMusic, loadImportedMusic, useImportedMusic } from "./importedMusic";
import { importPickedAudioAssets } from "./importMusic";

const folder = "file:///documents/choreograph-imported-audio/";
const keyOf = (userId: string) => `@choreograph/imported-music-v1:${userId}`;
const namesOf = (userId: string) => useImportedMusic.getState()[userId]?.map(({ name }) => name);
const storedFor = async (userId: string) => JSON.parse((await deviceStorage.getItem(keyOf(userId))) ?? "null");

beforeAll(keepFilesInMemory);
beforeEach(() => {
  vi.stubGlobal("fetch", async () => new Response("sound"));
});

test("a stored song is only loaded if it is valid and its file still exists", async () => {
  await files.write(`${folder}1/a.mp3`, "sound");
  const row = { id: "a", name: "a.mp3", uri: `${folder}1/a.mp3`, duration: 5 };
  const gone = { ...row, id: "b", uri: `${folder}1/b.mp3` };
  await deviceStorage.setItem(keyOf("1"), JSON.stringify([row, gone, { ...row, duration: "5" }, 7]));
  await loadImportedMusic("1");
  expect(useImportedMusic.getState()["1"]).toMatchObject([{ id: "a", duration: 5, clipStart: 0, clipEnd: 5 }]);
  expect(await storedFor("1")).toEqual([row]);
});

test("an import belongs to the user who has started it, even if another user signs in meanwhile", async () => {
  useUserStore.setState({ phonenumber: " 138 " });
  const importing = importPickedAudioAssets([
    { address: "http://phone/x", name: "One.MP3" },
    { address: "http://phone/y", name: "Two.wav" },
    { address: "http://phone/z", name: "One.MP3" },
  ]);
  useUserStore.setState({ phonenumber: "me@home" });
  await importing;
  expect(useToastStore.getState().toast).toMatchObject({
    title: "Imported successfully",
    description: "Failed to add, material conflict",
  });
  expect([namesOf("138"), namesOf("me@home")]).toEqual([["One.MP3", "Two.wav"], undefined]);
  const [one] = useImportedMusic.getState()["138"]!;
  expect(one!.uri).toBe(`${folder}138/${one!.id}.mp3`);
  await vi.waitFor(async () => expect(await storedFor("138")).toHaveLength(2));

  useUserStore.setState({ phonenumber: "138" });
  const copying = vi.spyOn(files, "copy").mockImplementationOnce(async (_, to) => {
    await files.write(to, "so");
    throw new Error("No space left on device");
  });
  await importPickedAudioAssets([{ address: "http://phone/x", name: "Three.mp3" }]);
  expect(toastNow()).toBe("Could not copy audio to app storage. Please try again.");
  expect(await fileExists(copying.mock.lastCall![1])).toBe(false);

  expect(deleteImportedMusic("138", one!.id)).toBe(one!.uri);
  expect(namesOf("138")).toEqual(["Two.wav"]);
  await vi.waitFor(async () => expect(await storedFor("138")).toHaveLength(1));
});
