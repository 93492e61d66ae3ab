import { File } from "node:buffer";

import { act, renderHook } from "@testing-library/react";
import { beforeAll, beforeEach, expect, test, vi } from "vitest";

import { startSimulated } from "@/content/run/simulated";
import { fetchHubUserMimicDanceList } from "@/content/cloud/contentApi";
import { filesOf } from "@/content/cloud/rows";
import { addressOf } from "@/content/storedFiles";
import { toastApi, useToastStore } from "@/core/overlays/toastApi";

import { testUser } from "../../../../simulator/cloud/accountRecords";
import { router } from "../../../../vitest.router";
import { createEditor } from "../createEditor";
import { useExport } from "./useExport";

const UPLOAD = "POST /content/api/v1/mimic-dance/upload";
const robotType = "HU_Q73_01";
let { cloud }: Awaited<ReturnType<typeof startSimulated>> = {} as never;
beforeAll(async () => {
  // The test environment has its own, which cannot be sent.
  const form = await new Response(new URLSearchParams()).formData();
  vi.stubGlobal("FormData", form.constructor);
  vi.stubGlobal("File", File);
  const simulated = await startSimulated("127.0.0.92");
  ({ cloud } = simulated);
  return simulated.stop;
});
beforeEach(() => {
  cloud.recover(UPLOAD);
  // Else it is done before it can be stopped.
  cloud.delay(60);
  toastApi.close();
  router.dismissTo.mockClear();
});

const workNamed = (name: string) => [...cloud.content.works].find((work) => work.name === name);
/** What the cloud was asked for since the last call: uploads by the name of their file. */
const asked = () =>
  cloud.received
    .splice(0)
    .flatMap(({ method, path, bytes }) =>
      path.endsWith("/upload")
        ? [`${/name="file_path"\r\n\r\n(.*?)\r\n/.exec(bytes.toString("latin1"))?.[1]}`]
        : path.includes("/files/")
          ? [`read ${path.split("/").at(-1)}`]
          : method === "DELETE"
            ? ["delete"]
            : [],
    );
const toastNow = () => vi.waitFor(() => expect(useToastStore.getState().toast).toBeDefined());

/** The editor with a film and a song of "Summer-Party" on its tracks. */
async function open(work?: string) {
  const rows = await fetchHubUserMimicDanceList({ robotType, userId: testUser.phonenumber, danceName: "Summer-Party" });
  const files = filesOf(rows[0]!);
  const originOf = (file: string) => ({ robotType, work: "Summer-Party", file });
  const editor = createEditor();
  const item = {
    title: "bow",
    duration: "00:04",
    type: "mp4",
    material: { kind: "dance", origin: "library" },
  } as const;
  const actions = [{ ...item, id: "1", videoUri: addressOf(files, "bow.mp4")!, origin: originOf("bow.mp4") }];
  const file = "night_drive.mp3";
  const music = [{ id: "2", name: file, uri: addressOf(files, file)!, duration: 12, origin: originOf(file) }];
  if (work) editor.tracks.reopen(work, { music, actions });
  else {
    editor.tracks.insertActions(actions, 0);
    editor.tracks.insertMusic(music[0]!, 0);
  }
  const { result } = renderHook(() => useExport(editor, work ?? ""));
  asked();
  return { result, editor };
}

test("a new work: its film, its song, then what describes them; a stop takes it back", async () => {
  const { result, editor } = await open();
  act(() => result.current.submit("Evening"));
  await vi.waitFor(() => expect(result.current.progress).toBe(100));
  expect(asked()).toEqual([
    "read bow.mp4",
    "bow.mp4",
    "read night_drive.mp3",
    "night_drive.mp3",
    "source_material.txt",
  ]);
  expect(editor.tracks.hasUnsavedChanges()).toBe(false);
  await vi.waitFor(() => expect(router.dismissTo).toHaveBeenCalled());
  const description = JSON.parse(workNamed("Evening")!.files.get("source_material.txt")!.read().toString());
  expect(description).toMatchObject({
    actionNames: ["bow"],
    video: [{ file: "bow.mp4", timelineDurationSec: 4 }],
    audio: [{ file: "night_drive.mp3", clipStartSec: 0, clipEndSec: 12 }],
  });

  act(() => result.current.submit("Night"));
  await vi.waitFor(() => expect(result.current.progress).toBe(33));
  act(() => result.current.stop());
  expect(result.current.progress).toBeUndefined();
  await vi.waitFor(() => expect(asked()).toContain("delete"));
  await vi.waitFor(() => expect(workNamed("Night")).toBeUndefined());
});

test("another work is replaced only after a yes, and outlives a stop", async () => {
  const { result } = await open();
  act(() => result.current.submit("Lilys-Birthday"));
  await vi.waitFor(() => expect(result.current.question).toBeDefined());
  act(() => result.current.question!.props.onCancel());
  await vi.waitFor(() => expect(result.current.isBusy).toBe(false));
  expect(asked()).toEqual([]);
  act(() => result.current.submit("Lilys-Birthday"));
  await vi.waitFor(() => expect(result.current.question).toBeDefined());
  act(() => result.current.question!.props.onConfirm());
  await vi.waitFor(() => expect(result.current.progress).toBe(33));
  act(() => result.current.stop());
  await toastNow();
  expect(asked()).not.toContain("delete");
  expect(workNamed("Lilys-Birthday")).toBeDefined();
});

test("a reopened work is exported also when its addresses have expired, and all of it is read before it is replaced", async () => {
  const { result } = await open("Summer-Party");
  cloud.content.expireFiles();
  act(() => result.current.onSave());
  await vi.waitFor(() => expect(result.current.progress).toBe(100));
  const order = asked();
  const firstUpload = order.findIndex((entry) => !entry.startsWith("read"));
  expect(order.slice(firstUpload)).toEqual(["bow.mp4", "night_drive.mp3", "source_material.txt"]);
  expect(order.slice(0, firstUpload)).toContain("read night_drive.mp3");
});
