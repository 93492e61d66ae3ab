import { create } from "zustand";

import { showTip } from "@/core/overlays/lowerEdgeStore";
import { type Reply, robotNow } from "@/robot-link";
import { i18n } from "@/texts";
import type { map } from "@/texts/map";

import { Refusal, succeed } from "../answers";
import type { Pose, TaskGoal } from "../tasks/robotTask";

/** In milliseconds. After this time without an answer, the user is told that the command has failed. */
const SILENCE_MS = 5_000;
/** In milliseconds. An answer still counts until then, even if the user was told of a failure. */
export const LATE_MS = 600_000;
/** After a stop, the robot may have sent this many status reports before it stopped. They are ignored. */
export const STALE_REPORTS = 4;
/** The commands that make the robot walk. Until it has answered them, it may still start, even after a stop. */
export const routeStarts = ["request_start_task", "request_continue_task"];

/** What has failed. It is removed when the same thing succeeds. */
type Trouble = "command" | "status" | "position" | "load" | "guidance";
type Tip = keyof typeof map.routeRun.messages;

export type RouteRunState = {
  /** Decides which buttons the screen shows. */
  stage: "locating" | "ready" | "running" | "paused";
  status: "waitingLocation" | "loading" | "waitingStart" | "inProgress" | "paused";
  /** The known state may be outdated. The next status report decides, also whether the route has to be loaded again. */
  isUnconfirmed: boolean;
  /** The robot has walked since the last start. */
  hasStarted: boolean;
  /** After the end of the tour, this many reports may still say that the robot walks. 0 when it has reported a rest. */
  staleReports: number;
  /** The number of reports in a row that the robot stands, although its tour is not over. */
  standingReports: number;
  /** The number of reports during pauses that the robot is walking its route. */
  movingReports: number;
  troubles: Trouble[];
  goals: TaskGoal[];
  /** The guide points that the robot has passed on this tour, as it reports them. */
  passed: unknown;
  /** The same of the last tour, as JSON. The robot reports these until it passes its next guide point. */
  stalePassed: string;
  /** Null if the robot does not know where it is. */
  position?: Pose | null;
  /** Shows the user that the tour is finished. */
  isFinished: boolean;
  prompt?: "autoRelocation" | "loadTask";
};

/** A paused tour counts, too: the robot may continue it at any moment. */
export const isUnderWay = ({ stage }: RouteRunState) => stage === "running" || stage === "paused";
/** Until the tour is over, every screen has a stop slider. */
export const isOver = (state: RouteRunState) => !isUnderWay(state) && state.staleReports === 0;

type Change = Partial<RouteRunState>;
export const readyState: Change = { stage: "ready", status: "waitingStart" };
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
  /** The new state when the robot has obeyed. */
  done?: Change;
  /** What the user is told then. */
  tip: Tip;
  next?: () => void;
  /** The new state when the robot has refused. No answer is no refusal: the robot may have obeyed. */
  refused?: Change;
  /** The command stops the robot. The user is then told the outcome even on another screen, or without a link. */
  stopsRobot?: boolean;
  /** Whether the robot's status shows that it has obeyed. A missing answer is then no failure. */
  isSeen?: () => boolean;
  /** For commands that take longer than `SILENCE_MS`. */
  silenceMs?: number;
};

export type RouteRunStore = ReturnType<typeof createRouteRunStore>;

/** The state of a guided tour, and how its parts send commands and inform the user. */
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

    /** Handles the answer to a command of the user. A late answer counts, unless a newer command was answered first. */
    async command(reply: Promise<Reply>, outcomes: Outcomes) {
      const { done = {}, tip, next, refused = {}, stopsRobot, isSeen, silenceMs = SILENCE_MS } = outcomes;
      const order = ++sent;
      const isShown = () => stopsRobot || run.isOnScreen();
      let isTold = false;
      const tellFailure = () => {
        if (isTold || order < answered || !isShown()) return;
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
        if (!isShown()) return;
        run.tip(tip);
        next?.();
      } catch (error) {
        tellFailure();
        if (error instanceof Refusal && order > answered) run.set(refused);
      } finally {
        clearTimeout(silence);
      }
    },
    /** Call this when something newer is known than the answers that are still missing. */
    ignoreEarlierAnswers: () => void (answered = ++sent),
  };
  return run;
}
