import { createFlow } from "@/core/flow";
import { robotApi } from "@/robot-link";

import { PATIENCE_MS, Refusal } from "../answers";
import { loadMap, NAVIGATING, READY } from "../loadMap";
import { isOutdated, loadRoute } from "../tasks/loadRoute";
import { readyState, type RouteRunStore } from "./routeRunStore";

/** Before it can start, the robot must know where it is, and have the route loaded. */
export function createPreparation(run: RouteRunStore, id: string, mapId: string) {
  let isPromptClosed = false;

  function succeedLoading() {
    run.clearTroubles("load", "command");
    run.set({ prompt: undefined });
    // A late answer must not take the stop of a robot that walks.
    if (run.now().stage === "locating") run.set(readyState);
  }
  /** One at a time. What the user has not asked for fails aloud only once. */
  async function load() {
    const { stage, status } = run.now();
    if (stage !== "locating" || status === "loading") return;
    run.set({ status: "loading" });
    const isLoaded = await loadRoute(id).then(
      () => true,
      () => false,
    );
    if (run.now().status === "loading") run.set({ status: "waitingLocation" });
    if (!run.isOnScreen()) return;
    if (isLoaded) {
      run.tip("loadTaskSuccess");
      return succeedLoading();
    }
    run.fail("load", run.now().troubles.includes("load") ? undefined : "executionFailed");
    run.set({ prompt: isPromptClosed ? undefined : "loadTask" });
  }
  function loadAloud() {
    run.clearTroubles("load");
    void load();
  }

  const relocating = createFlow();
  const relocate = () =>
    relocating.run(async (step) => {
      // A robot that was switched off has no map any more.
      const fault = await step(loadMap(step, mapId).catch((error: unknown) => error));
      if (!run.isOnScreen()) return;
      // It may not even have that one.
      if (fault instanceof Refusal) return run.tip("mapTaskChanged");
      const outcomes = { tip: "activateRelocationSuccess", next: loadAloud, silenceMs: PATIENCE_MS } as const;
      void run.command(robotApi.requestSetAutoRelocation(PATIENCE_MS), outcomes);
    });

  return {
    /** What the robot reports leads to the next step. */
    onStatus(at: unknown, route: unknown) {
      // Another tablet may have done it, and sent it off.
      if (run.now().stage !== "locating") return run.clearTroubles("load");
      run.clearTroubles("command");
      if (at === NAVIGATING || (at === READY && route === id && !isOutdated(id))) return succeedLoading();
      if (at === READY) return void load();
      const { status, prompt } = run.now();
      if (status !== "loading") run.set({ status: "waitingLocation" });
      if (!prompt && !isPromptClosed) run.set({ prompt: "autoRelocation" });
    },
    confirmPrompt() {
      if (run.now().prompt === "loadTask") loadAloud();
      else relocate();
    },
    /** For as long as the screen is there. */
    closePrompt() {
      isPromptClosed = true;
      run.set({ prompt: undefined });
    },
  };
}
