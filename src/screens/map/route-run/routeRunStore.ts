import { create } from "zustand";

import { showTip } from "@/core/overlays/showTip";
import { isSuccess, type Reply, robotNow } from "@/robot-link";
import { i18n } from "@/texts";
import type { map } from "@/texts/map";

import type { Pose, TaskGoal } from "../tasks/robotTask";

/** What has failed. It is removed when the same thing succeeds. */
type Trouble = "command" | "status" | "position" | "load" | "guidance";
type Tip = keyof typeof map.routeRun.messages;

/** Where a tour is. The last command of the user decides this: `applyNavStatus.ts` lists the exceptions. */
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
  /** Whether the robot walks. It may still do so for a moment after the end of its tour. */
  isWalking: boolean;
  /** Whether the robot has reported that it has loaded the route. */
  hasRoute: boolean;
  /** Whether the dialog about the finished tour is open. */
  isSuccessShown: boolean;
  troubles: Trouble[];
  goals: TaskGoal[];
  /** The guide points that the robot has passed, as it reports them. */
  passed: unknown;
  /** The guide points of the last tour, as JSON, while the robot still reports them on a new one. */
  stalePassed?: string;
  /** Null if the robot does not know where it is. */
  position?: Pose | null;
  prompt?: "autoRelocation" | "loadTask";
};

/** The stages in which the user can stop the tour. */
export const underWay: Stage[] = ["running", "paused"];
export const isUnderWay = ({ stage }: RouteRunState) => underWay.includes(stage);

type Outcomes = {
  /** Tells the user that the robot has obeyed. */
  tip: Tip;
  done?: () => void;
  refused?: () => void;
};

export type RouteRunStore = ReturnType<typeof createRouteRunStore>;

/** One for each route that was opened. They outlive the screen, since the robot continues its tour. */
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
    isWalking: false,
    hasRoute: false,
    isSuccessShown: false,
    troubles: [],
    goals: [],
    passed: [],
  }));
  let commands = 0;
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
    /** Aborted when the link is lost, or the user leaves the screen. */
    visit: ended,
    isOnScreen: () => !run.visit.signal.aborted && robotNow().isConnected,
    /** Replaces the last tip. */
    tip: (name: Tip) => showTip(i18n.t(`map.routeRun.messages.${name}`), { isAlone: true }),
    fail(kind: Trouble, tip?: Tip) {
      store.setState(({ troubles }) => ({ troubles: [...new Set([...troubles, kind])] }));
      if (tip) run.tip(tip);
    },
    clearTroubles(...kinds: Trouble[]) {
      const { troubles } = store.getState();
      const left = troubles.filter((each) => !kinds.includes(each));
      if (left.length < troubles.length) store.setState({ troubles: left });
    },

    /** Handles the answer to a command of the user, however late it is. Only the last command counts. */
    async command(reply: Promise<Reply>, { tip, done, refused }: Outcomes) {
      const number = ++commands;
      // If the link is lost, nobody knows whether the robot has obeyed.
      const answer = await reply.catch(() => undefined);
      if (!answer || number < commands) return;
      if (isSuccess(answer.data)) {
        run.clearTroubles("command");
        run.tip(tip);
        done?.();
      } else {
        run.fail("command", "executionFailed");
        refused?.();
      }
    },
  };
  return run;
}
