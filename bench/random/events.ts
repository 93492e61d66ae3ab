import { createFlow } from "@/core/flow";
import { endPreparingJob, takeAtOnce, takeRobot } from "@/robot-controls/activity/takeRobot";
import { exitRun } from "@/robot-controls/run/runs";
import { stopRobot } from "@/robot-controls/stop/stopRobot";
import { robotNow } from "@/robot-link";
import { uncheckedApi } from "@/robot-link/link";
import { runTask } from "@/screens/smart-task/robot/runTask";

import type { Scene } from "./scene";

export type RandomEvent = {
  act(): unknown;
  isPossible?(): boolean;
  /** Set if the event starts a mission: by the user of the app, or by others, such as a timer. */
  startsFor?: "user" | "others";
  /** Set if the event ends every mission. After a stop, the robot must not even get up. */
  ends?: "exit" | "stop";
};

/** In milliseconds: the time until the app knows what the robot has reported. */
const REPORTED_MS = 300;

/** What can happen to a robot that is on a tour, or runs a smart task. */
export function eventsOf({ robot, tour, tourStage, isDown }: Scene, task: string) {
  /** A mission that this app does not start. The robot begins at once, even if the test makes it obey the app late. */
  const byOthers = (title: string, send: () => Promise<unknown>): RandomEvent => ({
    act() {
      robot.recover(title);
      send().catch(() => {});
    },
    startsFor: "others",
  });
  /** The time of the latest stop with the gamepad. */
  let fallenAt = -Infinity;
  const starts: Record<string, RandomEvent> = {
    "the user runs a task": { act: () => runTask(task), startsFor: "user" },
    "the user starts the tour": {
      act: tour.start,
      isPossible: () => tourStage() === "ready" && robotNow().robotStatus === "Walk",
      startsFor: "user",
    },
    "a timer starts a task": byOthers("request_workflow_task_run", () => uncheckedApi.requestWorkflowTaskRun(task)),
  };
  const all: Record<string, RandomEvent> = {
    ...starts,
    "the user pauses the tour": { act: tour.pause, isPossible: () => tourStage() === "running" },
    "the user resumes the tour": { act: tour.resume, isPossible: () => tourStage() === "paused", startsFor: "user" },
    "the user ends the tour": { act: tour.stop, isPossible: () => ["running", "paused"].includes(tourStage()) },
    "the user slides to stop": { act: stopRobot, ends: "stop" },
    "the user slides to exit": { act: exitRun, ends: "exit" },
    "the user touches a pad": { act: () => takeAtOnce().end("over"), ends: "exit" },
    "the user starts another job": {
      act: () => createFlow().run(async (step) => void (await step(takeRobot(step)))),
      ends: "exit",
    },
    "the user leaves the screen": { act: endPreparingJob },
    "the link is lost": { act: robot.drop, isPossible: () => performance.now() > fallenAt + REPORTED_MS },
    "the robot is stopped with its gamepad": {
      act() {
        fallenAt = performance.now();
        robot.change({ robot_status: "Damped" });
      },
      // Without a link, the app would not know of this stop before the robot gets up for the next step of its task.
      isPossible: () => robotNow().isConnected && !isDown(),
      ends: "stop",
    },
    "the robot is made to stand up with its gamepad": {
      act() {
        robot.change({ robot_status: "StandUp" });
        setTimeout(() => robot.state.robot_status === "StandUp" && robot.change({ robot_status: "Walk" }), 1_000);
      },
      isPossible: isDown,
    },
  };
  return { starts, all };
}
