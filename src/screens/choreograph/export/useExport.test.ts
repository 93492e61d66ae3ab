import { File } from "node:buffer";

import { act, renderHook } from "@testing-library/react";
import { beforeAll, beforeEach, expect, onTestFinished, test, vi } from "vitest";

import { fetchHubUserMimicDanceList } from "@/content/cloud/contentApi";
import { filesOf } from "@/content/cloud/rows";
import { type Simulated, startSimulated } from "@/content/run/simulated";
import { addressOf } from "@/content/storedFiles";
import { pause } from "@/core/flow";
import { toastApi, useToastStore } from "@/core/overlays/toastApi";
import { files as localFiles } from "@/platform/files";
import { useRobotStore } from "@/robot-link";

import { testUser } from "../../../../simulator/cloud/accountRecords";
import { mediaFile } from "../../../../simulator/cloud/content/media";
import { router } from "../../../../vitest.router";
import { createEditor } from "../createEditor";
import { useExport } from "./useExport";
import { getExportFilePrefix } from "./videoExport";

const UPLOAD = "POST /content/api/v1/mimic-dance/upload";
const TAKE_BACK = "DELETE /content/api/v1/mimic-dance/delete";
const STORED = "GET /content/files/:key/:name";
const robotType = "HU_Q73_01";
let cloud: Simulated["cloud"];
beforeAll(async () => {
  // The test environment has its own `FormData` and `File`, which `fetch` cannot send. `formData()` returns Node's own
  // kind, and its constructor is used instead.
  const form = await new Response(new URLSearchParams()).formData();
  vi.stubGlobal("FormData", form.constructor);
  vi.stubGlobal("File", File);
  const simulated = await startSimulated();
  ({ cloud } = simulated);
  return simulated.stop;
});
beforeEach(() => {
  for (const endpoint of [UPLOAD, TAKE_BACK, STORED]) cloud.recover(endpoint);
  // The delay gives the tests time to stop an export.
  cloud.delay(60);
  toastApi.close();
  router.dismissTo.mockClear();
});

const workNamed = (name: string) => [...cloud.content.works].find((work) => work.name === name);
/** The requests since the previous call. An upload appears as the name of its file. */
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
const untilToast = () => vi.waitFor(() => expect(useToastStore.getState().toast).toBeDefined());

/** Opens an editor that has a video and a song from the stored work "Summer-Party" on its tracks. */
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
  if (work) editor.tracks.reopen({ name: work, robotType }, { music, actions });
  else {
    editor.tracks.insertActions(actions, 0);
    editor.tracks.insertMusic(music[0]!, 0);
  }
  const { result, unmount } = renderHook(() => useExport(editor, work ?? ""));
  asked();
  /** The progress changes quickly, so it is checked every 10 milliseconds. */
  const reaches = (progress: number) =>
    vi.waitFor(() => expect(result.current.progress).toBe(progress), { interval: 10 });
  return { result, unmount, editor, reaches };
}

test("a new work is uploaded as its video, its song and its description; a stop deletes it again", async () => {
  const { result, editor, reaches } = await open();
  const removing = vi.spyOn(localFiles, "remove");
  act(() => result.current.submit("Evening"));
  await reaches(100);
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

  await vi.waitFor(() => expect(result.current.isBusy).toBe(false));
  // The temporary copies are deleted from the tablet.
  expect(removing.mock.calls.flat().sort().join()).toMatch(/Evening-v0.*source_material/);
  act(() => result.current.submit("Night"));
  await reaches(33);
  act(() => result.current.stop!());
  expect(result.current.progress).toBeUndefined();
  await vi.waitFor(() => expect(asked()).toContain("delete"));
  await vi.waitFor(() => expect(workNamed("Night")).toBeUndefined());
});

test("a new work stays if the user leaves the editor right after the upload", async () => {
  const { result, unmount, reaches } = await open();
  act(() => result.current.submit("Morning"));
  await reaches(100);
  unmount();
  await pause(300);
  expect(asked()).not.toContain("delete");
  expect(useToastStore.getState().toast?.title).toBe("Exported and uploaded successfully");
});

test("another work is only replaced if the user agrees, and survives a stop", async () => {
  const { result, reaches } = await open();
  act(() => result.current.submit("Lilys-Birthday"));
  await vi.waitFor(() => expect(result.current.confirmDialog).toBeDefined());
  act(() => result.current.confirmDialog!.props.onCancel());
  await vi.waitFor(() => expect(result.current.isBusy).toBe(false));
  expect(asked()).toEqual([]);
  act(() => result.current.submit("Lilys-Birthday"));
  await vi.waitFor(() => expect(result.current.confirmDialog).toBeDefined());
  act(() => result.current.confirmDialog!.props.onConfirm());
  await reaches(33);
  act(() => result.current.stop!());
  await untilToast();
  expect(asked()).not.toContain("delete");
  expect(workNamed("Lilys-Birthday")).toBeDefined();
});

test("a reopened work can be exported even if its addresses have expired", async () => {
  const { result, reaches } = await open("Summer-Party");
  cloud.content.expireFiles();
  act(() => result.current.onSave());
  await reaches(100);
  const uploads = asked().filter((entry) => !entry.startsWith("read"));
  expect(uploads).toEqual(["bow.mp4", "night_drive.mp3", "source_material.txt"]);
});

test("after a dance was added to a reopened work, the user can change its name, or replace the work without a question", async () => {
  const { result, editor, reaches } = await open("Summer-Party");
  editor.tracks.offerNewName();
  act(() => result.current.onSave());
  expect(result.current).toMatchObject({ isNaming: true, name: "Summer-Party" });
  act(() => result.current.submit(result.current.name));
  await reaches(100);
});

test("a work that is exported again right after a stop is not deleted with the first attempt", async () => {
  cloud.answer(TAKE_BACK, async () => {
    await pause(300);
    cloud.content.works.delete(workNamed("Twice")!);
    return {};
  });
  const { result, reaches } = await open();
  act(() => result.current.submit("Twice"));
  await reaches(33);
  act(() => result.current.stop!());
  act(() => result.current.submit("Twice"));
  await reaches(100);
  expect([...workNamed("Twice")!.files.keys()]).toEqual(["bow.mp4", "night_drive.mp3", "source_material.txt"]);
});

test("a stopped replacement does not change the stored work", async () => {
  const { result, editor, reaches } = await open("Summer-Party");
  const before = new Map(
    [...workNamed("Summer-Party")!.files].map(([name, file]) => [name, file.read().toString("latin1")]),
  );
  const uri = "file:///documents/new.mp3";
  await localFiles.write(uri, "new");
  editor.tracks.insertMusic({ id: "3", name: "night_drive.mp3", uri, duration: 5 }, 0);
  cloud.delay(150);
  act(() => result.current.onSave());
  await reaches(50);
  act(() => result.current.stop!());
  await untilToast();
  await pause(500);
  const changed = [...before]
    .filter(([name, text]) => workNamed("Summer-Party")!.files.get(name)!.read().toString("latin1") !== text)
    .map(([name]) => name);
  expect(changed).toEqual([]);
  cloud.delay(0);
  act(() => result.current.onSave());
  await reaches(100);
  const { files } = workNamed("Summer-Party")!;
  const { audio } = JSON.parse(files.get("source_material.txt")!.read().toString());
  expect(audio.map(({ file }: { file: string }) => [file, files.get(file)!.read().length])).toEqual([
    ["night_drive__3.mp3", 3],
    ["night_drive.mp3", mediaFile("songs/night_drive.mp3").read().length],
  ]);
});

test("a choreography does not get the name of an imitation, whose files it would replace", async () => {
  const { result } = await open();
  act(() => result.current.onSave());
  act(() => result.current.submit("谢幕"));
  await untilToast();
  expect(useToastStore.getState().toast?.title).toMatch(/^Another kind of work has this name/);
  await vi.waitFor(() => expect(result.current.isBusy).toBe(false));
  expect([result.current.isNaming, workNamed("谢幕")?.kind, asked()]).toEqual([true, "video_imitation", []]);
});

test("if a video cannot be loaded, the user sees which one", async () => {
  const { result } = await open();
  cloud.answer(STORED, { status: 404 });
  act(() => result.current.submit("Gone"));
  await untilToast();
  expect(useToastStore.getState().toast?.description).toBe("bow could not be loaded");
});

test("after a failure, the reason is shown; the next export replaces the files without asking, and a stop deletes them", async () => {
  const { result, reaches } = await open();
  act(() => result.current.submit("Refused"));
  await reaches(33);
  cloud.answer(UPLOAD, { status: 401, body: { message: "Please log in" } });
  await vi.waitFor(() =>
    expect(useToastStore.getState().toast).toMatchObject({
      title: "Export failed, please try again later",
      description: "Please log in",
    }),
  );
  await vi.waitFor(() => expect(result.current.isBusy).toBe(false));
  expect(workNamed("Refused")).toBeDefined();
  cloud.recover(UPLOAD);
  act(() => result.current.submit("Refused"));
  await reaches(0);
  act(() => result.current.stop!());
  await vi.waitFor(() => expect(workNamed("Refused")).toBeUndefined());
});

test("a reopened work does not replace that of another robot type without a question", async () => {
  const { result } = await open("Summer-Party");
  cloud.content.works.add({ ...workNamed("Summer-Party")!, robotType: "HU_W84_01" });
  const { robot, report } = useRobotStore.getState();
  onTestFinished(() => report({ accid: robot.accid }));
  act(() => {
    report({ accid: "HU_W84_01_014" });
    result.current.onSave();
  });
  expect(result.current.isNaming).toBe(true);
  act(() => result.current.submit("Summer-Party"));
  await vi.waitFor(() => expect(result.current.confirmDialog).toBeDefined());
});

test("a name of 128 Chinese characters is short enough as a file name", () => {
  expect(getExportFilePrefix("舞".repeat(128))).toHaveLength(40);
  expect(getExportFilePrefix(" a/b:  c. ")).toBe("a-b-c");
});

test("a reopened work whose name is no longer allowed needs another one", async () => {
  const { result } = await open("50% off");
  act(() => result.current.onSave());
  expect([result.current.isNaming, result.current.isBusy]).toEqual([true, false]);
});
