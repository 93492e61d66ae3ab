import { afterAll, afterEach, beforeAll, expect, onTestFinished, test } from "vitest";

import { fetchWorks, type Simulated, startSimulated } from "@/content/run/simulated";
import type { WorkItem, WorkSource } from "@/content/works/WorkItem";
import { useUserStore } from "@/core/useUserStore";
import { useRobotStore } from "@/robot-link";

import { testUser } from "../../../../simulator/cloud/accountRecords";
import { speedUpTime } from "../../../../vitest.speedUpTime";
import { emptyWorkflow } from "../model/workflow";
import { syncWorkflowChoreographyActions } from "./syncWorkflowChoreographyActions";
import { prepareMaterialNode } from "./prepareMaterialNode";

speedUpTime();

let simulated: Simulated;
let works: Record<WorkSource, WorkItem>;
beforeAll(async () => {
  simulated = await startSimulated();
  works = await fetchWorks();
});
afterAll(() => simulated.stop());
afterEach(() => signInAs(testUser.phonenumber));

const signInAs = (phonenumber: string) => useUserStore.setState({ phonenumber });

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
    // The names of the songs are hashes.
    { source_material: { audio: [{ file: "utnahk_35na.mp3" }, { file: "z63ivy_35na.mp3" }] } },
    ["video_mimic_list/HelloAll_35na/action.txt", "speech_playback/utnahk_35na.mp3", "speech_playback/z63ivy_35na.mp3"],
  ],
  [
    "video_imitation",
    "video_imitation_run",
    { work_name: "HelloAll_35na" },
    ["video_mimic_list/HelloAll_35na/action.txt"],
  ],
  ["manual_teach", "teaching_run", { filename: "PourTea_35na.csv" }, ["teaching_playback/PourTea_35na.csv"]],
])("a work of type %s is copied to the robot with all files that it needs", async (source, type, params, expected) => {
  const { card, files } = await filesFor(works[source]);
  expect(card).toMatchObject({ type, params });
  expect(files).toEqual(expected);
});

test("another user's works of the same names do not replace those on the robot", async () => {
  const { files } = simulated.robot.files;
  files.clear();
  const own = [works.choreography, works.video_imitation, works.manual_teach];
  await Promise.all(own.map(prepare));
  const before = files.size;
  signInAs("other@example.com");
  await Promise.all(own.map(prepare));
  expect([before, files.size]).toEqual([4, 8]);
});

test("if a draft was started with another robot, its works are copied to this one as they are now, but not for another user", async () => {
  const { state, files } = simulated.robot;
  function connectTo(accid: string) {
    state.accid = accid;
    useRobotStore.getState().report({ accid });
    files.files.clear();
  }
  const { accid } = state;
  onTestFinished(() => connectTo(accid));
  const cards = await Promise.all([works.choreography, works.manual_teach].map(prepare));
  const actions = cards.map((card, i) => ({ ...card, id: String(i) }));
  const draft = { ...emptyWorkflow, branches: [{ ...branch, actions }] };
  const sync = () => syncWorkflowChoreographyActions(draft, new AbortController());
  files.files.clear();
  expect(await sync()).toEqual(draft);
  // The imitated motion of the choreography is copied every time.
  expect(files.files.size).toBe(1);

  connectTo("HU_Q73_01_002");
  const { source_material } = cards[0]!.params!;
  // The choreography had another song when it was added to the draft.
  actions[0]!.params = { source_material: { actionNames: [], audio: [{ file: "old.mp3" }] } };
  const { branches } = await sync();
  expect(branches[0]!.actions).toMatchObject([{ id: "0", params: { source_material } }, { id: "1" }]);
  expect(files.files.size).toBe(4);
  signInAs("other@example.com");
  await expect(sync()).rejects.toThrow("未找到该作品");
});

test.each<[WorkSource, Partial<WorkItem>, string]>([
  ["official", { rcMapping: " ", danceName: "" }, "缺少舞蹈映射 ID"],
  ["choreography", { danceName: "Nowhere" }, "未找到该作品"],
  ["video_imitation", { actionTxtUrl: undefined }, "暂无动作数据"],
  ["manual_teach", { teachTempFileUrl: undefined }, "示教文件不存在"],
])("no card is created for a work of type %s with %j", async (source, fields, message) => {
  await expect(prepare({ ...works[source], ...fields })).rejects.toThrow(message);
});
