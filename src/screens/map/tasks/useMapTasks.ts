import { useIsFocused } from "expo-router";
import { useState } from "react";

import type { Step } from "@/core/flow";
import { robotApi } from "@/robot-link";
import { useReading } from "@/robot-link/useReading";

import { MAP_TIMEOUT_MS, requireMapSuccess } from "../answers";
import { type RobotTask, tasksOf } from "./robotTask";

/** The guide points and routes of the map that the robot has loaded. */
export async function readMapTasks(step: Step, unwrap = requireMapSuccess) {
  const { task_details } = await step(unwrap(robotApi.boundTo(step).requestGetAllTaskDetail(MAP_TIMEOUT_MS)));
  return tasksOf(task_details);
}

/**
 * Reads the guide points and routes whenever the screen comes to the front or the link is back. If that fails, the
 * previous ones are kept.
 */
export function useMapTasks() {
  const [tasks, setTasks] = useState<RobotTask[]>();
  const read = async (step: Step) => setTasks(await step(readMapTasks(step)));
  return { tasks, ...useReading(read, useIsFocused()) };
}
