import { robotApi } from "@/robot-link";

import { PATIENCE_MS } from "../answers";
import { READY } from "../loadMap";
import { loadRoute } from "../tasks/loadRoute";
import type { Commands } from "./createCommands";
import type { RouteRunStore } from "./routeRunStore";

/** Before it can start, the robot must know where it is, and have the route loaded. */
export function createPreparation(run: RouteRunStore, id: string, { command }: Commands) {
  let isLoaded = false;
  let isLoading = false;
  /** The user waits for it, too. */
  let isWanted = false;
  let isPromptClosed = false;

  function succeedLoading() {
    isLoaded = true;
    run.mend("load", "command");
    run.set({ prompt: undefined });
    // A late answer must not take the stop of a robot that walks.
    if (run.now().stage === "locating") run.set({ stage: "ready", status: "waitingStart" });
  }
  /** One at a time, and none once it is loaded. What the user has not asked for fails aloud only once. */
  async function load(isAsked = false) {
    if (isLoaded) return;
    isWanted ||= isAsked;
    if (isLoading) return;
    isLoading = true;
    run.set({ status: "loading" });
    try {
      await loadRoute(id);
      if (!run.isFollowed()) return;
      run.tip("loadTaskSuccess");
      succeedLoading();
    } catch {
      if (!run.isFollowed()) return;
      if (isWanted || !run.now().troubles.includes("load")) run.tip("executionFailed");
      run.trouble("load");
      run.set({ prompt: isPromptClosed ? undefined : "loadTask" });
    } finally {
      isLoading = false;
      isWanted = false;
    }
  }
  function relocate() {
    const onDone = () => {
      if (!run.isFollowed()) return;
      run.tip("activateRelocationSuccess");
      void load(true);
    };
    void command(robotApi.requestSetAutoRelocation(PATIENCE_MS), { onDone, silenceMs: PATIENCE_MS });
  }

  return {
    isLoaded: () => isLoaded,
    succeedLoading,
    /** The robot no longer has the route. */
    beginAnew() {
      isLoaded = false;
      run.set({ stage: "locating" });
    },
    /** What the robot reports leads to the next step. */
    goOn(processStatus: unknown, isRouteLoaded: boolean) {
      run.mend("command");
      if (processStatus === READY) return isRouteLoaded ? succeedLoading() : void load();
      if (!isLoading) run.set({ status: "waitingLocation" });
      if (!run.now().prompt && !isPromptClosed) run.set({ prompt: "autoRelocation" });
    },
    confirmPrompt: () => (run.now().prompt === "loadTask" ? void load(true) : relocate()),
    /** For as long as the screen is there. */
    closePrompt() {
      isPromptClosed = true;
      run.set({ prompt: undefined });
    },
  };
}
