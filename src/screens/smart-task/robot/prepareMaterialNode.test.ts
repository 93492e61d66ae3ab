import { afterAll, beforeAll, expect, test } from "vitest";

import { fetchOneOfEachKind, type Simulated, startSimulated } from "@/content/run/simulated";
import type { WorkItem, WorkSource } from "@/content/works/WorkItem";

import { speedUpTime } from "../../../../vitest.speedUpTime";
import { emptyWorkflow } from "../model/workflow";
import { syncWorkflowChoreographyActions } from "./syncWorkflowChoreographyActions";
import { prepareMaterialNode } from "./prepareMaterialNode";

speedUpTime();

let simulated: Simulated;
let works: Record<WorkSource, WorkItem>;
beforeAll(async () => {
  simulated = await startSimulated();
  works = await fetchOneOfEachKind();
});
afterAll(() => simulated.stop());

const branch = { id: "1", label: "", triggerDetails: [] };
const prepare = (work: WorkItem) => prepareMaterialNode(work, new AbortController());
async function filesFor(work: WorkItem) {
  const { files } = simulated.robot.files;
  files.clear();
  const card = await prepare(work);
  return { card, files: [...files.keys()].map((path) => path.replace(/^.*imptdata\//, "")) };
}

test.each<[WorkSource, string, object, string[]]>([
  ["official", "dance_run", { rc_mapping: "cheer_squad", display_name: "Cheer" }, []],
  ["official_action", "action_run", { name: "bow", display_name: "Bow" }, []],
  [
    "choreography",
    "choreography_run",
    { source_material: { audio: [{ file: "bright_morning.mp3" }, { file: "night_drive.mp3" }] } },
    ["video_mimic_list/HelloAll/action.txt", "speech_playback/bright_morning.mp3", "speech_playback/night_drive.mp3"],
  ],
  ["video_imitation", "video_imitation_run", { work_name: "HelloAll" }, ["video_mimic_list/HelloAll/action.txt"]],
  ["manual_teach", "teaching_run", { filename: "PourTea.csv" }, ["teaching_playback/PourTea.csv"]],
])("a work of type %s is copied to the robot with all files that it needs", async (source, type, params, expected) => {
  const { card, files } = await filesFor(works[source]);
  expect(card).toMatchObject({ type, params });
  expect(files).toEqual(expected);
});

test("before a task is saved or run, the imitated motions of its choreographies are copied to the robot again", async () => {
  const actions = [{ ...(await prepare(works.choreography)), id: "1" }];
  const { files } = simulated.robot.files;
  files.clear();
  await syncWorkflowChoreographyActions(
    { ...emptyWorkflow, branches: [{ ...branch, actions }] },
    new AbortController(),
  );
  expect([...files.keys()]).toEqual([expect.stringContaining("video_mimic_list/HelloAll/action.txt")]);
});

test.each<[WorkSource, Partial<WorkItem>, string]>([
  ["official", { rcMapping: " ", danceName: "" }, "缺少舞蹈映射 ID"],
  ["choreography", { danceName: "Nowhere" }, "未找到该作品"],
  ["video_imitation", { actionTxtUrl: undefined }, "暂无动作数据"],
  ["manual_teach", { teachTempFileUrl: undefined }, "示教文件不存在"],
])("no card is created for a work of type %s with %j", async (source, fields, message) => {
  await expect(prepare({ ...works[source], ...fields })).rejects.toThrow(message);
});
