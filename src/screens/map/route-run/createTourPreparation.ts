import { isSuccess, robotApi } from "@/robot-link";
import { NAVIGATING, LOCALIZED } from "@/robot-link/robotApi";

import { MAP_TIMEOUT_MS } from "../answers";
import type { NavStatus } from "./applyNavStatus";
import { isUnderWay, type RouteRunStore } from "./routeRunStore";

/** Gets the robot ready for a tour: it has to know its position, and to load the route. */
export function createTourPreparation(run: RouteRunStore) {
  let isLoaded = false;
  let isLoading = false;
  let isPromptClosed = false;

  /** While the robot refuses, this is called once a second. So the user is told only about the first refusal. */
  async function load() {
    if (isLoading) return;
    isLoading = true;
    run.enter("loading");
    const answer = await robotApi.requestLoadTask(run.id, MAP_TIMEOUT_MS).catch(() => undefined);
    isLoading = false;
    if (!answer || !run.isOnScreen()) return;
    isLoaded = isSuccess(answer.data);
    if (isLoaded) {
      run.enter("ready", ["loading"]);
      run.tip("loadTaskSuccess");
    } else if (!run.now().hasFailed) run.tip("executionFailed");
    run.set({ hasFailed: !isLoaded, prompt: isLoaded || isPromptClosed ? undefined : "loadTask" });
  }

  return {
    /** Starts the next step, depending on the robot's status. */
    prepare({ process_status, loaded_task_name }: NavStatus) {
      // A robot that was switched off has forgotten its route.
      if (loaded_task_name === "") isLoaded = false;
      if (isLoaded || isUnderWay(run.now())) return;
      if (process_status === LOCALIZED) return void load();
      // After a stop, the robot may still be walking for a moment.
      if (process_status === NAVIGATING) return;
      run.set({ stage: "locating", hasFailed: false });
      if (!run.now().prompt && !isPromptClosed) run.set({ prompt: "autoRelocation" });
    },
    async confirmPrompt() {
      run.set({ hasFailed: false });
      if (run.now().prompt === "loadTask") return load();
      const reply = robotApi.requestSetAutoRelocation(MAP_TIMEOUT_MS);
      if (await run.command(reply, "activateRelocationSuccess")) await load();
    },
    /** The prompt does not open again by itself while the screen is open. */
    closePrompt() {
      isPromptClosed = true;
      run.set({ prompt: undefined });
    },
  };
}
