import { create } from "zustand";

import { showTip } from "@/core/overlays/lowerEdgeStore";
import { type Reply, robotNow } from "@/robot-link";
import { i18n } from "@/texts";
import type { map } from "@/texts/map";

import { Refusal, requireSuccess } from "../answers";
import type { Pose, TaskGoal } from "../tasks/robotTask";

/** In milliseconds. After this time without an answer, the user is told that the command has failed. */
const SILENCE_MS = 5_000;
/** In milliseconds. An answer still counts until then, even if the user was told of a failure. */
export const LATE_MS = 600_000;
/**
 * The commands that make the robot walk a route. Until the robot has answered them, it may still start, even after a
 * stop.
 */
export const routeStarts = ["request_start_task", "request_continue_task"];

/** What has failed. It is removed when the same thing succeeds. */
type Trouble = "command" | "status" | "position" | "load" | "guidance";
type Tip = keyof typeof map.routeRun.messages;

/** What the robot does on its route. */
export type Stage =
  /** The robot has to find its position on the map. */
  | "locating"
  /** The robot loads the route. */
  | "loading"
  /** The robot stands still, and can start. */
  | "ready"
  /** The robot was told to start, and has not walked yet. */
  | "starting"
  | "running"
  | "paused"
  /** The robot was told to end its tour, but may still be walking. */
  | "ending"
  /** The robot has reached the last guide point, and the user has not been told yet. */
  | "finished";

export type RouteRunState = {
  stage: Stage;
  /** The number of status reports in this stage. */
  reports: number;
  /** The number of the last of these reports in which the robot was walking. 1 is the first report, 0 means none. */
  lastWalking: number;
  /** The robot may have lost its position. Its next status report shows whether it can still start. */
  mayBeLost: boolean;
  troubles: Trouble[];
  goals: TaskGoal[];
  /** The guide points that the robot has passed on this tour, as it reports them. */
  passed: unknown;
  /** The guide points of the last tour, as JSON. The robot reports them until it passes the first one of this tour. */
  stalePassed: string;
  /** Null if the robot does not know where it is. */
  position?: Pose | null;
  prompt?: "autoRelocation" | "loadTask";
};

/** A paused tour counts, too: the robot may continue it at any moment. */
export const underWay: Stage[] = ["starting", "running", "paused"];
export const isUnderWay = ({ stage }: RouteRunState) => underWay.includes(stage);
/** Until the tour is over, every screen has a stop slider. */
export const isOver = (state: RouteRunState) => !isUnderWay(state) && state.stage !== "ending";

type Outcomes = {
  /** Called when the robot has obeyed. */
  done?: () => void;
  /** Tells the user that the robot has obeyed. */
  tip: Tip;
  /** Called after `tip` is shown, unless the user has left the screen. */
  next?: () => void;
  /** Called when the robot has refused. No answer is no refusal: the robot may have obeyed. */
  refused?: () => void;
  /** The command stops the robot. The user is then told the outcome even on another screen, or without a link. */
  stopsRobot?: boolean;
  /** Whether the robot's status shows that it has obeyed. A missing answer is then no failure. */
  isSeen?: () => boolean;
  /** Replaces `SILENCE_MS`, for commands that take longer. */
  silenceMs?: number;
};

export type RouteRunStore = ReturnType<typeof createRouteRunStore>;

/** The state of a guided tour, and how its parts send commands and inform the user. */
export function createRouteRunStore() {
  const store = create<RouteRunState>(() => ({
    stage: "locating",
    reports: 0,
    lastWalking: 0,
    mayBeLost: true,
    troubles: [],
    goals: [],
    passed: [],
    stalePassed: "",
  }));
  let sent = 0;
  let answered = 0;
  const ended = new AbortController();
  ended.abort();
  const run = {
    store,
    now: store.getState,
    set: store.setState,
    /** Begins a new stage. With `from`, only if the tour is still in one of these stages. */
    enter(stage: Stage, from?: Stage[]) {
      if (from && !from.includes(run.now().stage)) return;
      store.setState({ stage, reports: 0, lastWalking: 0, ...(underWay.includes(stage) && { prompt: undefined }) });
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

    /** Handles the answer to a command of the user. A late answer counts, unless a newer command was answered first. */
    async command(reply: Promise<Reply>, outcomes: Outcomes) {
      const { done, tip, next, refused, stopsRobot, isSeen, silenceMs = SILENCE_MS } = outcomes;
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
        await requireSuccess(reply);
        if (order < answered) return;
        answered = order;
        run.clearTroubles("command");
        done?.();
        if (!isShown()) return;
        run.tip(tip);
        next?.();
      } catch (error) {
        tellFailure();
        if (error instanceof Refusal && order > answered) refused?.();
      } finally {
        clearTimeout(silence);
      }
    },
    /**
     * Call this when the app has learnt something newer about the tour. Answers to earlier commands are then ignored.
     */
    ignoreEarlierAnswers: () => void (answered = ++sent),
  };
  return run;
}
