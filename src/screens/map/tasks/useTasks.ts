import { useIsFocused } from "expo-router";
import { useEffect, useEffectEvent, useState } from "react";

import { type Step, useFlow } from "@/core/flow";
import { robotApi, useRobotStore } from "@/robot-link";

import { PATIENCE_MS, succeed } from "../answers";
import { type RobotTask, tasksOf } from "./robotTask";

/** The guide points and routes of the map that the robot has loaded. */
export async function readTasks(step: Step) {
  const { task_details } = await step(succeed(robotApi.until(step).requestGetAllTaskDetail(undefined, PATIENCE_MS)));
  return tasksOf(task_details);
}

/** Asks for them whenever the screen comes to the front and once the link is back; what could not be read stays as it was. */
export function useTasks() {
  const isConnected = useRobotStore(({ robot }) => robot.isConnected);
  const isFocused = useIsFocused();
  const [tasks, setTasks] = useState<RobotTask[]>();
  const { run, isRunning } = useFlow(async (step) => setTasks(await step(readTasks(step))));
  const load = useEffectEvent(run);
  useEffect(() => {
    if (isConnected && isFocused) load();
  }, [isConnected, isFocused]);
  return { tasks, isLoading: isRunning, load: run };
}
