import { create } from "zustand";

import { showTip } from "@/core/overlays/lowerEdgeStore";
import { type Reply, robotNow } from "@/robot-link";
import { i18n } from "@/texts";
import type { map } from "@/texts/map";

import { Refusal, succeed } from "../answers";
import type { Pose, TaskGoal } from "../tasks/robotTask";

/** By then, the user wants to hear something. */
const SILENCE_MS = 5_000;
/** So long the answer counts all the same. */
export const LATE_MS = 600_000;
/** So many of the robot's accounts may lag behind a stop; the next one counts. */
export const STALE_REPORTS = 4;
/** Until the robot has answered these, it may still begin, also after a stop. */
export const routeStarts = ["request_start_task", "request_continue_task"];

/** What went wrong last. What the screen repeats by itself mends with its next success. */
type Trouble = "command" | "status" | "position" | "load" | "guidance";
type Tip = keyof typeof map.routeRun.messages;

export type RouteRunState = {
  /** What the robot is at, as far as the screen knows: it decides which buttons there are. */
  stage: "locating" | "ready" | "running" | "paused";
  status: "waitingLocation" | "loading" | "waitingStart" | "inProgress" | "paused";
  /** It must tell anew what it is at, and whether it still has the route: nobody has seen, or it has refused a start. */
  isUnconfirmed: boolean;
  /** It was seen on its way since the last start. */
  hasStarted: boolean;
  /** So many accounts may still tell that the robot walks, after its tour is over; none, once it has rested after it. */
  staleReports: number;
  /** So many told that it stands, though its tour is not over. */
  standingReports: number;
  /** So many told, while it waited, that it is on its way. */
  movingReports: number;
  troubles: Trouble[];
  goals: TaskGoal[];
  /** Of the goals, those that this tour has behind it, in the robot's own words. */
  passed: unknown;
  /** What the last tour has left there, until the robot tells something else. */
  stalePassed: string;
  /** Null: the robot does not know where it is. */
  position?: Pose | null;
  /** The user has yet to hear of it. */
  isFinished: boolean;
  prompt?: "autoRelocation" | "loadTask";
};

/** Also while it waits: it would walk on. */
export const isUnderWay = ({ stage }: RouteRunState) => stage === "running" || stage === "paused";
/** Until then, it needs a stop. */
export const isOver = (state: RouteRunState) => !isUnderWay(state) && state.staleReports === 0;
type Change = Partial<RouteRunState>;
export const readyState: Change = { stage: "ready", status: "waitingStart" };
/** Nothing of the last tour is to come any more. */
export const endedState: Change = { ...readyState, staleReports: 0 };
export const walkingState: Change = {
  stage: "running",
  hasStarted: true,
  staleReports: STALE_REPORTS,
  standingReports: 0,
  isFinished: false,
  prompt: undefined,
};
export const startingState: Change = { ...walkingState, hasStarted: false };

type Outcomes = {
  /** What is known, and what the user is told, once the robot has done it. */
  done?: Partial<RouteRunState>;
  tip: Tip;
  next?: () => void;
  /** Silence is no refusal: it says nothing about what the robot does. */
  refused?: Partial<RouteRunState>;
  /** It stops the robot: the user hears of it also on another screen, and when the link is lost. */
  isStop?: boolean;
  /** Whether the robot does it, by its own account: then its silence is no failure. */
  isSeen?: () => boolean;
  /** For what takes the robot longer. */
  silenceMs?: number;
};

export type RouteRunStore = ReturnType<typeof createRouteRunStore>;

/** What is known of a guided tour, and how its parts tell the robot and the user. */
export function createRouteRunStore() {
  const store = create<RouteRunState>(() => ({
    stage: "locating",
    status: "waitingLocation",
    isUnconfirmed: true,
    hasStarted: false,
    staleReports: 0,
    standingReports: 0,
    movingReports: 0,
    troubles: [],
    goals: [],
    passed: [],
    stalePassed: "",
    isFinished: false,
  }));
  let sent = 0;
  let answered = 0;
  const ended = new AbortController();
  ended.abort();
  const run = {
    store,
    now: store.getState,
    set: store.setState,
    /** Lasts while the link is up and the screen in front. */
    visit: ended,
    isOnScreen: () => !run.visit.signal.aborted && robotNow().isConnected,
    /** Only the newest one shows. */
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

    /** For what the user tells the robot. An answer counts however late it comes, unless a newer one has come before. */
    async command(reply: Promise<Reply>, outcomes: Outcomes) {
      const { done = {}, tip, next, refused = {}, isStop, isSeen, silenceMs = SILENCE_MS } = outcomes;
      const order = ++sent;
      const isHeard = () => isStop || run.isOnScreen();
      let isTold = false;
      const tellFailure = () => {
        if (isTold || order < answered || !isHeard()) return;
        isTold = true;
        run.fail("command", "executionFailed");
      };
      const silence = setTimeout(() => isSeen?.() || tellFailure(), silenceMs);
      try {
        await succeed(reply);
        if (order < answered) return;
        answered = order;
        run.clearTroubles("command");
        run.set(done);
        if (!isHeard()) return;
        run.tip(tip);
        next?.();
      } catch (error) {
        tellFailure();
        if (error instanceof Refusal && order > answered) run.set(refused);
      } finally {
        clearTimeout(silence);
      }
    },
    /** The robot has answered something newer: what it still says to earlier commands is past. */
    ignoreEarlierAnswers: () => void (answered = ++sent),
  };
  return run;
}
