import { create } from "zustand";

import { showTip } from "@/core/overlays/lowerEdgeStore";
import { useRobotStore } from "@/robot-link";
import { i18n } from "@/texts";
import type { map } from "@/texts/map";

import type { Pose, TaskGoal } from "../tasks/robotTask";

/** What went wrong last. What the screen repeats by itself mends with its next success. */
type Trouble = "command" | "status" | "position" | "load" | "guidance";

type RouteRunState = {
  /** What the robot is at, as far as the screen knows: it decides which buttons there are. */
  stage: "locating" | "ready" | "running" | "paused";
  /** By its own account, which may lag behind a stop. As long as it may, it needs one. */
  mayWalk: boolean;
  /** It was seen on its way since the last start. */
  hasSetOff: boolean;
  /** A stop or an exit has taken the route from it. */
  isDropped: boolean;
  /** So many accounts since the tour has ended still told of it. */
  echoes: number;
  /** So many told that it stands, though its tour is not over. */
  stands: number;
  status: "waitingLocation" | "loading" | "waitingStart" | "inProgress" | "paused";
  troubles: Trouble[];
  goals: TaskGoal[];
  /** Of the goals, those behind the robot, in its own words. */
  passed: unknown;
  position?: Pose;
  /** The robot does not know where it is. */
  isLost: boolean;
  isFinished: boolean;
  prompt?: "autoRelocation" | "loadTask";
};

/** Also while it waits: it would walk on. */
export const isOnItsWay = (stage: RouteRunState["stage"]) => stage === "running" || stage === "paused";
export const isAtRest = ({ stage, mayWalk }: RouteRunState) => !isOnItsWay(stage) && !mayWalk;
export const atStart = { stage: "ready", status: "waitingStart" } as const;
export const goingOn = { stage: "running", mayWalk: true, hasSetOff: true, isDropped: false, stands: 0 } as const;

export type RouteRunStore = ReturnType<typeof createRouteRunStore>;

/** What is known of a guided tour, and how its parts tell the user of it. */
export function createRouteRunStore() {
  const store = create<RouteRunState>(() => ({
    stage: "locating",
    mayWalk: false,
    hasSetOff: false,
    isDropped: false,
    echoes: 0,
    stands: 0,
    status: "waitingLocation",
    troubles: [],
    goals: [],
    passed: [],
    isLost: false,
    isFinished: false,
  }));
  const ended = new AbortController();
  ended.abort();
  const run = {
    store,
    now: store.getState,
    set: store.setState,
    /** Lasts while the link is up and the screen in front. */
    visit: ended,
    isFollowed: () => !run.visit.signal.aborted && useRobotStore.getState().robot.isConnected,
    /** Only the newest one shows. */
    tip: (name: keyof typeof map.routeRun.messages) =>
      showTip(i18n.t(`map.routeRun.messages.${name}`), { isAlone: true }),
    trouble: (kind: Trouble) => store.setState(({ troubles }) => ({ troubles: [...new Set([...troubles, kind])] })),
    mend(...kinds: Trouble[]) {
      const { troubles } = store.getState();
      const left = troubles.filter((each) => !kinds.includes(each));
      if (left.length < troubles.length) store.setState({ troubles: left });
    },
  };
  return run;
}
