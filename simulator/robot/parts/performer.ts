import { type Body, type Data, done, refused } from "./part";

/**
 * Tests can change these values with `robot.change`, and people with `curl` (see `byHand.ts`). `robot.manner` changes
 * how the robot reports the end:
 * robot.manner("request_action_sync", { title: "result", guid: "" })
 */
export const performanceState = {
  /** "running" while the robot performs, even for another tablet. Setting "completed" ends the performance early. */
  controller_sequence_state: "",
  current_state: "Walk",
  /** How many times as fast as a real robot this one performs. */
  tempo: 1,
  /** When the robot reports the end of a performance that was interrupted by an exit or a stop. */
  endAfterExit: "atOnce" as "atOnce" | "late" | "never",
  /** With "late": the time between the interruption and the report. */
  lateMs: 5_000,
};

/** The `robot_status` during a performance, by `current_state`. */
const statusOf = { Menu: "Menu", VideoMimic: "MotionEdit", Teaching: "Teaching" };
/** The states in which a performance can start. */
const standing = ["Walk", "HighkneeWalk", "IkStand", "Menu", "MotionEdit"];

type Mode = keyof typeof statusOf;
type Performance = { mode: Mode; timer: NodeJS.Timeout; tellEnd: (result: Data) => void };
export type Performer = ReturnType<typeof createPerformer>;

/** Performs one work at a time, in real time. A change to any other state interrupts the performance. */
export function createPerformer({ state, change, onChange }: Body) {
  let performance: Performance | undefined;
  const isRunning = () => state.controller_sequence_state === "running";

  /** Forgets the performance, and returns it. */
  function clear() {
    const cleared = performance;
    performance = undefined;
    clearTimeout(cleared?.timer);
    return cleared;
  }
  function interrupt() {
    const interrupted = clear();
    if (isRunning()) change({ controller_sequence_state: "completed" });
    const tell = () => interrupted?.tellEnd(refused("Interrupted"));
    if (state.endAfterExit === "atOnce") tell();
    if (state.endAfterExit === "late") setTimeout(tell, state.lateMs);
  }

  onChange(({ robot_status, current_state, controller_sequence_state }) => {
    if (robot_status === "Walk" && !current_state) state.current_state = "Walk";
    const hasLeftMode = performance && robot_status && robot_status !== statusOf[performance.mode];
    if (robot_status === "Damped" || hasLeftMode) interrupt();
    else if (controller_sequence_state === "completed") clear()?.tellEnd(done);
  });

  return {
    isRunning,
    interrupt,
    /** The reason why no performance can start now, or undefined if one can. */
    refusal(states = standing) {
      if (isRunning()) return refused("Robot is busy");
      return states.includes(state.robot_status) ? undefined : refused(`Not possible in ${state.robot_status}`);
    },
    /** Resolves to the result when the performance ends. After an exit, that may be late, or never. */
    perform: (mode: Mode, seconds: number) =>
      new Promise<Data>((tellEnd) => {
        const end = () => change({ controller_sequence_state: "completed" });
        performance = { mode, timer: setTimeout(end, (seconds * 1_000) / state.tempo), tellEnd };
        change({ controller_sequence_state: "running", current_state: mode, robot_status: statusOf[mode] });
      }),
  };
}
