import { succeeds } from "@/platform/succeeds";
import { robotApi } from "@/robot-link";
import { NAVIGATING, READY } from "@/robot-link/robotApi";

import { TIMEOUT_MS, requireSuccess } from "../answers";
import type { NavStatus } from "./applyNavStatus";
import type { RouteRunStore } from "./routeRunStore";

/** Gets the robot ready for a tour: it has to know its position, and to load the route. */
export function createTourPreparation(run: RouteRunStore) {
  let isPromptClosed = false;
  let hasMap = true;

  /** Loads the route, unless this is already running. This repeats by itself, but a failure is shown only once. */
  async function load() {
    if (run.now().stage !== "locating") return;
    run.enter("loading");
    const isLoaded = await succeeds(requireSuccess(robotApi.requestLoadTask(run.id, TIMEOUT_MS)));
    run.enter(isLoaded ? "ready" : "locating", ["loading"]);
    if (!run.isOnScreen()) return;
    if (isLoaded) {
      run.tip("loadTaskSuccess");
      run.clearTroubles("load", "command");
      run.set({ prompt: undefined });
    } else {
      run.fail("load", run.now().troubles.includes("load") ? undefined : "executionFailed");
      run.set({ prompt: isPromptClosed ? undefined : "loadTask" });
    }
  }
  /** Called when the user presses a button. If loading fails again, the user is told again. */
  function retryLoad() {
    run.clearTroubles("load");
    void load();
  }

  async function relocate() {
    // If the robot was switched off, it has to load its map again.
    if (!hasMap) await succeeds(robotApi.requestActiveMap(run.mapId, TIMEOUT_MS));
    void run.command(robotApi.requestSetAutoRelocation(TIMEOUT_MS), {
      tip: "activateRelocationSuccess",
      done: retryLoad,
    });
  }

  return {
    /** Starts the next step, depending on the robot's status. */
    prepare({ process_status, loaded_map_name }: NavStatus) {
      hasMap = loaded_map_name !== "";
      const { stage, prompt } = run.now();
      if (stage !== "locating" && stage !== "loading") return;
      run.clearTroubles("command");
      if (process_status === READY) void load();
      // After a stop, the robot may still be walking for a moment.
      else if (process_status !== NAVIGATING && !prompt && !isPromptClosed) run.set({ prompt: "autoRelocation" });
    },
    confirmPrompt() {
      if (run.now().prompt === "loadTask") retryLoad();
      else void relocate();
    },
    /** The prompt does not open again by itself while the screen is open. */
    closePrompt() {
      isPromptClosed = true;
      run.set({ prompt: undefined });
    },
  };
}
