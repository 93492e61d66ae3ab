import { createFlow } from "@/core/flow";
import { succeeds } from "@/platform/succeeds";
import { robotApi } from "@/robot-link";
import { READY } from "@/robot-link/robotApi";

import { TIMEOUT_MS, Refusal } from "../answers";
import { loadMap } from "../loadMap";
import { isOutdated, loadRoute } from "../tasks/loadRoute";
import type { RouteRunStore, Stage } from "./routeRunStore";

const preparing: Stage[] = ["locating", "loading"];

/** Gets the robot ready for a tour: it has to know its position, and to load the route. */
export function createPreparation(run: RouteRunStore, id: string, mapId: string) {
  let isPromptClosed = false;

  function onLoaded() {
    run.clearTroubles("load", "command");
    run.set({ prompt: undefined });
    // The answer may be late, and the robot may already walk.
    run.enter("ready", preparing);
  }
  /** Loads the route, unless this is already running. This repeats by itself, but a failure is shown only once. */
  async function load() {
    if (run.now().stage !== "locating") return;
    run.enter("loading");
    const isLoaded = await succeeds(loadRoute(id));
    if (isLoaded && run.isOnScreen()) {
      run.tip("loadTaskSuccess");
      return onLoaded();
    }
    // The robot also refuses if another tablet has started the tour meanwhile.
    if (run.now().stage !== "loading") return;
    run.enter("locating");
    if (!run.isOnScreen()) return;
    run.fail("load", run.now().troubles.includes("load") ? undefined : "executionFailed");
    run.set({ prompt: isPromptClosed ? undefined : "loadTask" });
  }
  /** Called when the user presses a button. If loading fails again, the user is told again. */
  function retryLoad() {
    run.clearTroubles("load");
    void load();
  }

  const relocating = createFlow();
  const relocate = () =>
    relocating.run(async (step) => {
      // If the robot was switched off, it has to load its map again.
      const error = await step(loadMap(step, mapId).catch((error: unknown) => error));
      if (!run.isOnScreen()) return;
      // The map may have been deleted.
      if (error instanceof Refusal) return run.tip("mapTaskChanged");
      const outcomes = { tip: "activateRelocationSuccess", next: retryLoad, silenceMs: TIMEOUT_MS } as const;
      void run.command(robotApi.requestSetAutoRelocation(TIMEOUT_MS), outcomes);
    });

  return {
    /** Starts the next step, depending on the robot's status. */
    prepare(at: unknown, route: unknown) {
      const { stage, prompt } = run.now();
      // The robot is ready, or another tablet has already started the tour.
      if (!preparing.includes(stage)) return run.clearTroubles("load");
      run.clearTroubles("command");
      if (at === READY && route === id && !isOutdated(id)) return onLoaded();
      if (at === READY) return void load();
      if (!prompt && !isPromptClosed) run.set({ prompt: "autoRelocation" });
    },
    confirmPrompt() {
      if (run.now().prompt === "loadTask") retryLoad();
      else relocate();
    },
    /** The prompt does not open again by itself while the screen is open. */
    closePrompt() {
      isPromptClosed = true;
      run.set({ prompt: undefined });
    },
  };
}
