import { File } from "node:buffer";

import { act, renderHook } from "@testing-library/react";
import { beforeAll, beforeEach, expect, test, vi } from "vitest";

import { fetchHubUserMimicDanceList } from "@/content/cloud/contentApi";
import { filesOf } from "@/content/cloud/rows";
import { untilDiscarded } from "@/content/export/createUpload";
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
  // The test environment has its own `FormData` and `File`, which `fetch` cannot send.
  const form = await new Response(new URLSearchParams()).formData();
  vi.stubGlobal("FormData", form.constructor);
  vi.stubGlobal("File", File);
  const simulated = await startSimulated();
  ({ cloud } = simulated);
  return simulated.stop;
});
beforeEach(() => {
  for (const endpoint of [UPLOAD, TAKE_BACK, STORED]) cloud.recover(endpoint);
  // Otherwise an export would be done before the test can stop it.
  cloud.delay(60);
  toastApi.close();
  router.dismissTo.mockClear();
});

const workNamed = (name: string) => [...cloud.content.works].find((work) => work.name === name);
/** The requests since the last call. An upload appears as the name of its file. */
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

/** The editor with a video and a song of "Summer-Party" on its tracks. */
async function open(work?: string, modified?: string) {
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
  if (work) editor.tracks.reopen(work, { music, actions }, modified);
  else {
    editor.tracks.insertActions(actions, 0);
    editor.tracks.insertMusic(music[0]!, 0);
  }
  const { result } = renderHook(() => useExport(editor, work ?? ""));
  asked();
  /** Each file is uploaded quickly, so this checks often. */
  const reaches = (progress: number) =>
    vi.waitFor(() => expect(result.current.progress).toBe(progress), { interval: 10 });
  return { result, editor, reaches };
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
  // No temporary files stay on the tablet.
  expect(removing.mock.calls.join()).toMatch(/Evening-v0.*source_material/);
  act(() => result.current.submit("Night"));
  await reaches(33);
  act(() => result.current.stop!());
  expect(result.current.progress).toBeUndefined();
  await vi.waitFor(() => expect(asked()).toContain("delete"));
  await vi.waitFor(() => expect(workNamed("Night")).toBeUndefined());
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
  await toastNow();
  expect(asked()).not.toContain("delete");
  expect(workNamed("Lilys-Birthday")).toBeDefined();
});

test("a work that another tablet has changed since it was opened here is only replaced if the user agrees", async () => {
  const party = workNamed("Summer-Party")!;
  const { result, reaches } = await open(party.name, party.modifiedAt);
  party.modifiedAt = "2026-12-31T10:00:00.000Z";
  act(() => result.current.onSave());
  await vi.waitFor(() => expect(result.current.confirmDialog).toBeDefined());
  act(() => result.current.confirmDialog!.props.onCancel());
  await vi.waitFor(() => expect(result.current.isBusy).toBe(false));
  expect(asked()).toEqual([]);
  act(() => result.current.onSave());
  expect(result.current.isNaming).toBe(true);

  act(() => result.current.submit(party.name));
  await vi.waitFor(() => expect(result.current.confirmDialog).toBeDefined());
  act(() => result.current.confirmDialog!.props.onConfirm());
  await reaches(33);
  act(() => result.current.stop!());
});

test.each([0, 33])(
  "if another tablet changes the work after an export has failed at %d percent, the next export asks before it replaces the work",
  async (progress) => {
    const { name, modifiedAt } = workNamed("Summer-Party")!;
    const { result, reaches } = await open(name, modifiedAt);
    if (progress === 0) cloud.answer(UPLOAD, { status: 500 });
    act(() => result.current.onSave());
    await reaches(progress);
    cloud.answer(UPLOAD, { status: 500 });
    await vi.waitFor(() => expect(useToastStore.getState().toast?.title).toMatch(/^Export failed/));
    await vi.waitFor(() => expect(result.current.isBusy).toBe(false));
    workNamed(name)!.modifiedAt = "2026-12-31T11:00:00.000Z";
    act(() => result.current.onSave());
    await vi.waitFor(() => expect(result.current.confirmDialog).toBeDefined());
    act(() => result.current.confirmDialog!.props.onCancel());
  },
);

test("a reopened work can be exported even if its addresses have expired", async () => {
  const { result, reaches } = await open("Summer-Party");
  cloud.content.expireFiles();
  act(() => result.current.onSave());
  await reaches(100);
  const uploads = asked().filter((entry) => !entry.startsWith("read"));
  expect(uploads).toEqual(["night_drive.mp3", "bow.mp4", "source_material.txt"]);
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
  workNamed("Summer-Party")!.duration = 24;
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
  await toastNow();
  await pause(500);
  const changed = [...before]
    .filter(([name, text]) => workNamed("Summer-Party")!.files.get(name)!.read().toString("latin1") !== text)
    .map(([name]) => name);
  expect([changed, workNamed("Summer-Party")!.duration]).toEqual([[], 24]);
  cloud.delay(0);
  act(() => result.current.onSave());
  // Part of the work was sent, so the app cannot tell whether another tablet has changed it, too.
  await vi.waitFor(() => expect(result.current.confirmDialog).toBeDefined());
  act(() => result.current.confirmDialog!.props.onConfirm());
  await reaches(100);
  const { files } = workNamed("Summer-Party")!;
  const { audio } = JSON.parse(files.get("source_material.txt")!.read().toString());
  expect(audio.map(({ file }: { file: string }) => [file, files.get(file)!.read().length])).toEqual([
    ["night_drive__3.mp3", 3],
    ["night_drive.mp3", mediaFile("songs/night_drive.mp3").read().length],
  ]);
});

test("an imitation is either replaced completely, or not changed", async () => {
  const { works } = cloud.content;
  const named = () =>
    [...works].filter(({ name }) => /^谢幕/.test(name)).map(({ name, kind, files }) => [name, kind, files.size]);
  const before = named();
  expect(before).toEqual([["谢幕", "video_imitation", 3]]);
  const { result, reaches } = await open();
  const replace = async () => {
    act(() => result.current.submit("谢幕"));
    await vi.waitFor(() => expect(result.current.confirmDialog).toBeDefined());
    act(() => result.current.confirmDialog!.props.onConfirm());
  };
  await replace();
  await reaches(33);
  act(() => result.current.stop!());
  await vi.waitFor(() => expect(named()).toEqual(before));
  await replace();
  await reaches(67);
  // From now on, a stop would leave no work with that name.
  expect(result.current.stop).toBeUndefined();
  await reaches(100);
  expect(named()).toEqual([["谢幕", "choreography", 3]]);
});

test("if a failed export has left a work under a spare name, that copy survives another export under its own name", async () => {
  const { works } = cloud.content;
  const imitation = [...works].find(({ kind }) => kind === "video_imitation")!;
  works.add({ ...imitation, name: "Bow", files: new Map(imitation.files) });
  const replace = async ({ result }: Awaited<ReturnType<typeof open>>) => {
    act(() => result.current.submit("Bow"));
    await vi.waitFor(() => expect(result.current.confirmDialog).toBeDefined());
    act(() => result.current.confirmDialog!.props.onConfirm());
  };
  const first = await open();
  await replace(first);
  await vi.waitFor(() => expect(workNamed("Bow")).toBeUndefined(), { interval: 5 });
  cloud.answer(UPLOAD, { status: 500 });
  await vi.waitFor(() => expect(first.result.current.isBusy).toBe(false));
  await untilDiscarded();
  cloud.recover(UPLOAD);
  const second = await open();
  act(() => second.result.current.submit("Bow"));
  await second.reaches(100);
  await pause(300);
  expect([workNamed("Bow")?.kind, workNamed("Bow2")?.kind]).toEqual(["choreography", "choreography"]);
});

test("if a video cannot be loaded, the user sees which one", async () => {
  const { result } = await open();
  cloud.answer(STORED, { status: 404 });
  act(() => result.current.submit("Gone"));
  await toastNow();
  expect(useToastStore.getState().toast?.description).toBe("bow could not be loaded");
});

test("after a failure, the reason is shown and nothing is deleted", async () => {
  const { result, reaches } = await open();
  act(() => result.current.submit("Refused"));
  await reaches(33);
  expect(workNamed("Refused")).toBeDefined();
  cloud.answer(UPLOAD, { status: 401, body: { message: "Please log in" } });
  await vi.waitFor(() =>
    expect(useToastStore.getState().toast).toMatchObject({
      title: "Export failed, please try again later",
      description: "Please log in",
    }),
  );
  await untilDiscarded();
  expect(workNamed("Refused")).toBeDefined();
});

test.each(["stopped", "failed", "running"])(
  "a work that another tablet stores under the name of a %s export stays",
  async (end) => {
    const { result, reaches } = await open();
    const name = `Class-${end}`;
    act(() => result.current.submit(name));
    await reaches(33);
    const { works } = cloud.content;
    works.delete(workNamed(name)!);
    const party = workNamed("Summer-Party")!;
    works.add({ ...party, name, files: new Map(party.files) });
    if (end === "stopped") act(() => result.current.stop!());
    if (end === "failed") cloud.answer(UPLOAD, { status: 500 });
    await toastNow();
    await untilDiscarded();
    expect(workNamed(name)?.files.get("source_material.txt")).toBe(party.files.get("source_material.txt"));
    cloud.recover(UPLOAD);
    await vi.waitFor(() => expect(result.current.isBusy).toBe(false));
    act(() => result.current.submit(name));
    await vi.waitFor(() => expect(result.current.confirmDialog).toBeDefined());
  },
);

test.each([
  ["at the same moment", 0],
  ["while the first video is uploaded", 40],
  ["while the first song is uploaded", 200],
])("if two tablets export under the same new name, the second %s, their files are not mixed", async (_, delay) => {
  const name = `Both-${delay}`;
  const tablets = [await open(), await open()] as const;
  for (const [i, { editor }] of tablets.entries()) {
    const uri = `file:///documents/${i}.mp3`;
    await localFiles.write(uri, `song of tablet ${i}`);
    editor.tracks.changeMusic("2", { uri });
  }
  act(() => tablets[0].result.current.submit(name));
  await pause(delay);
  act(() => tablets[1].result.current.submit(name));
  const done = () => tablets.findIndex(({ result }) => result.current.progress === 100);
  const first = await vi.waitFor(() => (done() < 0 ? Promise.reject(new Error("Exporting")) : done()));
  expect(String(workNamed(name)!.files.get("night_drive.mp3")!.read())).toBe(`song of tablet ${first}`);
  // The other tablet asks before it replaces this work.
  const { result } = tablets[1 - first]!;
  await vi.waitFor(() => {
    act(() => result.current.submit(name));
    expect(result.current.confirmDialog).toBeDefined();
  });
  act(() => result.current.confirmDialog!.props.onCancel());
});

test("if another tablet was first with a new name, its unfinished work is not replaced without asking", async () => {
  const { works } = cloud.content;
  const party = workNamed("Summer-Party")!;
  cloud.answer(UPLOAD, () => {
    works.add({ ...party, name: "First", files: new Map([["bow.mp4", party.files.get("bow.mp4")!]]) });
    return { status: 409, body: { message: "file exists" } };
  });
  const { result } = await open();
  act(() => result.current.submit("First"));
  await toastNow();
  await vi.waitFor(() => expect(result.current.isBusy).toBe(false));
  cloud.recover(UPLOAD);
  act(() => result.current.submit("First"));
  await vi.waitFor(() => expect(result.current.confirmDialog).toBeDefined());
});

test("an export includes what is still being added to the tracks", async () => {
  const { result, editor, reaches } = await open();
  const { tracks, noteAddition } = editor;
  const [bow] = tracks.store.getState().actions;
  void noteAddition(pause(200).then(() => tracks.insertActions([{ ...bow!, id: "3" }], 0)));
  act(() => result.current.submit("Whole"));
  await reaches(100);
  expect([...workNamed("Whole")!.files.keys()]).toContain("bow__2.mp4");
});

test("after a failed export, a work with the same name for another robot type is not replaced without asking", async () => {
  const { result } = await open();
  cloud.answer(UPLOAD, { status: 500 });
  act(() => result.current.submit("Both"));
  await vi.waitFor(() => expect(useToastStore.getState().toast?.title).toMatch(/^Export failed/));
  await vi.waitFor(() => expect(result.current.isBusy).toBe(false));
  cloud.content.works.add({ ...workNamed("Summer-Party")!, name: "Both", robotType: "HU_W84_01" });
  const { robot, report } = useRobotStore.getState();
  act(() => {
    report({ accid: "HU_W84_01_014" });
    result.current.submit("Both");
  });
  await vi.waitFor(() => expect(result.current.confirmDialog).toBeDefined());
  report({ accid: robot.accid });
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

test("a choreography with an imitation that another tablet has deleted is not stored", async () => {
  const { result, editor } = await open();
  const [item] = editor.tracks.store.getState().actions;
  editor.tracks.insertActions([{ ...item!, id: "3", title: "Gone", origin: { robotType, work: "Gone" } }], 0);
  act(() => result.current.submit("Farewell"));
  await toastNow();
  expect(useToastStore.getState().toast?.title).toBe("Gone has been deleted. Please remove it from the timeline");
  expect(workNamed("Farewell")).toBeUndefined();
});
