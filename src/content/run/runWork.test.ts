import { beforeAll, beforeEach, expect, test, vi } from "vitest";

import { useRuns } from "@/robot-controls/run/runs";

import type { WorkItem, WorkSource } from "../works/WorkItem";
import { runWork, useRunningWork } from "./runWork";
import { startSimulated, toastNow, worksOfAllKinds } from "./simulated";

let { robot, cloud }: Awaited<ReturnType<typeof startSimulated>> = {} as never;
let works: Record<WorkSource, WorkItem>;
beforeAll(async () => {
  const simulated = await startSimulated("127.0.0.71");
  ({ robot, cloud } = simulated);
  robot.change({ tempo: 10, postureMs: 50 });
  await simulated.connect();
  return simulated.stop;
});
beforeEach(async () => {
  works = await worksOfAllKinds();
  robot.received.length = 0;
  cloud.analytics.events.clear();
});

const begun = () => vi.waitFor(() => expect(useRunningWork.getState().work).toBeDefined());
const ended = () => vi.waitFor(() => expect(useRunningWork.getState().work).toBeUndefined());
/** What the robot was told, as short as can be: "dance cheer_squad". */
const told = () => robot.received.map(({ title, data }) => [title.slice(8), ...Object.values(data)].join(" ").trim());
/** Both events of the last run, without what is the same in all. */
async function events() {
  await vi.waitFor(() => expect(cloud.analytics.events.size).toBe(2));
  const [started, ended] = [...cloud.analytics.events.values()];
  expect(ended).toMatchObject({ trace_id: started!.trace_id, properties: started!.properties });
  const { event_name, result, failure_code, properties } = ended!;
  expect(started).toMatchObject({ event_name: String(event_name).replace("result", "started") });
  return { event_name, result, failure_code, ...(properties as object) };
}

test.each<[WorkSource, string[], string, string, string]>([
  [
    "official",
    ["set_motion_engine 1", "dance cheer_squad", "set_motion_engine 0"],
    "Dance completed successfully",
    "dance",
    "Cheer【cheer_squad】",
  ],
  [
    "official_action",
    ["action_sync bow", "set_motion_engine 0"],
    "Action completed successfully",
    "motion",
    "Bow【bow】",
  ],
  [
    "choreography",
    [
      "get_action_library_status",
      "action_sync disco_fever,HelloAll,bow bright_morning.mp3,night_drive.mp3",
      "set_walk_mode",
    ],
    "Dance completed successfully",
    "dance_composer",
    "Summer-Party【Summer-Party】",
  ],
  ["video_imitation", ["enter_videomimic", "set_walk_mode"], "Run finished", "video_imitation", "HelloAll【HelloAll】"],
  [
    "manual_teach",
    ["enter_teaching", "playback_trajectory temp_teach.csv", "stop_teaching"],
    "Playback complete",
    "manual_teaching",
    "PourTea【PourTea】",
  ],
])("%s: from the first command to the last", async (source, commands, toast, name, content_ref) => {
  runWork(works[source]);
  await begun();
  expect(useRuns.getState().runs).toHaveLength(1);
  await ended();
  expect([told(), toastNow(), robot.state.robot_status]).toEqual([commands, toast, "Walk"]);
  expect(await events()).toEqual({ event_name: `control.${name}.run.result`, result: "success", content_ref });
  expect(useRuns.getState().runs).toEqual([]);
});
