import { useIsFocused } from "expo-router";
import { useState } from "react";
import { create } from "zustand";

import type { Step } from "@/core/flow";
import { robotApi } from "@/robot-link";
import { useReading } from "@/robot-link/useReading";

import { PATIENCE_MS, succeed } from "../answers";
import { isStillLoaded } from "../loadMap";
import { useMapParams } from "../mapRoutes";
import { type RobotTask, tasksOf } from "./robotTask";

/** The guide points and routes of the map that the robot has loaded. */
export async function readTasks(step: Step, judge = succeed) {
  const { task_details } = await step(judge(robotApi.until(step).requestGetAllTaskDetail(undefined, PATIENCE_MS)));
  return tasksOf(task_details);
}

/** So many were saved. Whichever list is open by then follows them: a save outlives its screen. */
export const useSaves = create(() => ({ count: 0 }));

/** Asks for them whenever the screen comes to the front and once the link is back; what could not be read stays as it was. */
export function useTasks() {
  const { mapId } = useMapParams();
  const [tasks, setTasks] = useState<RobotTask[]>();
  const read = async (step: Step) => {
    await step(isStillLoaded(step, mapId).catch(() => {}));
    setTasks(await step(readTasks(step)));
  };
  const saves = useSaves(({ count }) => count);
  return { tasks, ...useReading(read, useIsFocused(), saves) };
}
