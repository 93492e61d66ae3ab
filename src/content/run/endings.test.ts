import { renderHook } from "@testing-library/react";
import { beforeAll, beforeEach, expect, test, vi } from "vitest";

import { pause } from "@/core/flow";
import { until } from "@/core/until";
import { reportsRun, useIsCoveredByRun } from "@/robot-controls/run/runs";
import { useRobotStore } from "@/robot-link";
import { uncheckedApi } from "@/robot-link/link";
import { useMoving } from "@/robot-link/linkEnd";

import { speedUpTime } from "../../../vitest.speedUpTime";
import type { WorkItem, WorkSource } from "../works/WorkItem";
import { runWork } from "./runWork";
import {
  commands,
  endings,
  fetchOneOfEachKind,
  runningWork,
  type Simulated,
  startSimulated,
  toastNow,
} from "./simulated";
import { canExecuteActionSyncTrial } from "./trialRunChecks";

speedUpTime();

let simulated: Simulated;
let works: Record<WorkSource, WorkItem>;
beforeAll(async () => {
  simulated = await startSimulated();
  return simulated.stop;
});
beforeEach(async () => {
  works = await fetchOneOfEachKind();
});

const kinds = ["official", "official_action", "choreography", "video_imitation", "manual_teach"] as const;
const story = Array.from({ length: 20 }, (_, i) => ({
  kind: kinds[i % 5]!,
  how: (["exit", "stop", "drop"] as const)[i % 3]!,
  afterMs: (i * 97) % 700,
  next: kinds[(i + (i % 4) * 2) % 5]!,
  told: (["late", "atOnce", "never"] as const)[(i >> 1) % 3]!,
  manner: [{ title: "result", guid: "" }, { title: "result_action_sync", guid: "another" }, {}][(i >> 2) % 3]!,
}));

test.each(story)("$how in $kind after $afterMs ms, end reported $told: only $next is performed", async (chapter) => {
  const { robot, told } = simulated;
  const { kind, how, afterMs, next, manner } = chapter;
  robot.change({ endAfterExit: chapter.told, lateMs: 300, tempo: 10 });
  robot.manner("request_action_sync", manner);
  robot.manner("request_dance", { guid: manner.guid });
  const covering = renderHook(useIsCoveredByRun).result;
  let unguarded = 0;
  const looking = setInterval(() => {
    const { controller_sequence_state: sequence, robot_status } = robot.state;
    const hasStopSlider = useMoving.getState().isMoving;
    if (sequence === "running" && robot_status !== "Damped" && !hasStopSlider) unguarded++;
  }, 5);

  runWork(works[kind]);
  await pause(afterMs);
  await endings[how](robot);
  if (how === "stop") await uncheckedApi.requestStandup();
  // While the robot continues, the run overlay covers the app, and the user has to exit the run first.
  if (reportsRun()) await endings.exit();
  if (next === "choreography") {
    await until(useRobotStore, (state) => canExecuteActionSyncTrial(state.robot.robotStatus));
    robot.change({ tempo: 30 });
  }
  told();
  const work = { ...works[next] };
  runWork(work);
  await vi.waitFor(() => expect(runningWork()).toBe(work), { interval: 5, timeout: 10_000 });
  while (runningWork()) {
    expect(covering.current).toBe(true);
    await pause(5);
  }
  clearInterval(looking);
  expect(unguarded).toBe(0);
  expect(toastNow()).toMatch(/success|finished|complete/);
  const own = commands[next];
  const all = told();
  expect(all.slice(-own.length)).toEqual(own);
  // Earlier commands can only be those that end the previous run.
  for (const command of all.slice(0, -own.length)) {
    expect(["get_action_library_status", "set_motion_engine 0", "set_walk_mode", "stop_teaching"]).toContain(command);
  }
});
