import { create } from "zustand";

import { showTip } from "@/core/overlays/showTip";
import { isSuccess, type Reply, robotNow } from "@/robot-link";
import { i18n } from "@/texts";
import type { map } from "@/texts/map";

import type { Pose, TaskGoal } from "../tasks/robotTask";

type Tip = keyof typeof map.routeRun.messages;

export type Stage =
  /** The robot has to find its position on the map. */
  | "locating"
  /** The robot loads the route. */
  | "loading"
  /** The robot can start. */
  | "ready"
  | "running"
  | "paused"
  /** The robot has passed the last guide point. */
  | "finished";

export type RouteRunState = {
  stage: Stage;
  /** The robot has refused the latest command. */
  hasFailed: boolean;
  /** The robot has refused the latest request for its status. */
  isStatusRefused: boolean;
  /** The robot has refused the latest request for its position. */
  isPositionRefused: boolean;
  /** Whether the robot walks its route. After the end of a tour, it may still do so for a moment. */
  isWalking: boolean;
  /** Whether the dialog about the finished tour is open. */
  isSuccessShown: boolean;
  goals: TaskGoal[];
  /** The guide points that the robot has passed, as it reports them. */
  passed: unknown;
  /** The guide points of the previous tour, as JSON, while the robot still reports them on a new one. */
  stalePassed?: string;
  /** Null if the robot does not know where it is. */
  position?: Pose | null;
  prompt?: "autoRelocation" | "loadTask";
};

/** The stages in which the user can stop the tour. */
export const stagesUnderWay: Stage[] = ["running", "paused"];
export const isUnderWay = ({ stage }: RouteRunState) => stagesUnderWay.includes(stage);

export type RouteRunStore = ReturnType<typeof createRouteRunStore>;

/** Each route that was opened has a store. It outlives the screen, since the robot continues its tour. */
const stores = new Map<string, RouteRunStore>();
export function routeRunStoreOf(id: string, mapId: string) {
  const key = JSON.stringify([mapId, id]);
  const store = stores.get(key) ?? createRouteRunStore(id, mapId);
  stores.set(key, store);
  return store;
}

/** The state of a guided tour, and how its parts send commands and inform the user. */
function createRouteRunStore(id: string, mapId: string) {
  const store = create<RouteRunState>(() => ({
    stage: "locating",
    hasFailed: false,
    isStatusRefused: false,
    isPositionRefused: false,
    isWalking: false,
    isSuccessShown: false,
    goals: [],
    passed: [],
  }));
  const ended = new AbortController();
  ended.abort();
  const run = {
    id,
    mapId,
    store,
    now: store.getState,
    set: store.setState,
    /** Begins a new stage. With `from`, only if the tour is still in one of these stages. */
    enter(stage: Stage, from?: Stage[]) {
      if (!from || from.includes(run.now().stage)) store.setState({ stage });
    },
    /** Aborted when the link is lost, or when the user leaves the screen of the tour. */
    visit: ended,
    isOnScreen: () => !run.visit.signal.aborted && robotNow().isConnected,
    /** Shows a tip, which replaces the previous one. */
    tip: (name: Tip) => showTip(i18n.t(`map.routeRun.messages.${name}`), { isAlone: true }),

    /**
     * Shows how the robot answers a command, however late. Resolves to whether the robot has obeyed, or to undefined if
     * there is no answer: nothing is shown then, since the robot may have obeyed.
     */
    async command(reply: Promise<Reply>, success: Tip, failure: Tip = "executionFailed") {
      const answer = await reply.catch(() => undefined);
      if (!answer) return undefined;
      const isDone = isSuccess(answer.data);
      run.set({ hasFailed: !isDone });
      run.tip(isDone ? success : failure);
      return isDone;
    },
  };
  return run;
}
