import { type Body, type Data, done, refused } from "./part";

/**
 * What tests and people can switch, with `robot.change` or by hand; how the end itself is told, `robot.manner` says:
 * robot.manner("request_action_sync", { title: "result", guid: "" })
 */
export const performanceState = {
  /** "running" while it performs, whoever has started that; "completed" ends a performance before its time. */
  controller_sequence_state: "",
  current_state: "Walk",
  /** How many times faster than in life it performs. */
  tempo: 1,
  /** When it tells of the end of a performance that was cut off, by an exit or a stop. */
  endAfterExit: "atOnce" as "atOnce" | "late" | "never",
  lateMs: 5_000,
};

/** What it reports while it performs: `robot_status` by `current_state`. */
const statusOf = { Menu: "Menu", VideoMimic: "MotionEdit", Teaching: "Teaching" };
/** From here it can begin. */
const standing = ["Walk", "HighkneeWalk", "IkStand", "Menu", "MotionEdit"];

type Mode = keyof typeof statusOf;
type Performance = { mode: Mode; timer: NodeJS.Timeout; tellEnd: (result: Data) => void };
export type Stage = ReturnType<typeof createStage>;

/** Where the robot performs: one thing at a time, in real time. What puts it into another state cuts it off. */
export function createStage({ state, change, onChange }: Body) {
  let performance: Performance | undefined;
  const isRunning = () => state.controller_sequence_state === "running";

  function leave() {
    const left = performance;
    performance = undefined;
    clearTimeout(left?.timer);
    return left;
  }
  function cutOff() {
    const left = leave();
    if (isRunning()) change({ controller_sequence_state: "completed" });
    const tell = () => left?.tellEnd(refused("Interrupted"));
    if (state.endAfterExit === "atOnce") tell();
    if (state.endAfterExit === "late") setTimeout(tell, state.lateMs);
  }

  onChange(({ robot_status, current_state, controller_sequence_state }) => {
    if (robot_status === "Walk" && !current_state) state.current_state = "Walk";
    const isElsewhere = performance && robot_status && robot_status !== statusOf[performance.mode];
    if (robot_status === "Damped" || isElsewhere) cutOff();
    else if (controller_sequence_state === "completed") leave()?.tellEnd(done);
  });

  return {
    isRunning,
    cutOff,
    /** Why it cannot begin now; nothing when it can. */
    refusal(states = standing) {
      if (isRunning()) return refused("Robot is busy");
      return states.includes(state.robot_status) ? undefined : refused(`Not possible in ${state.robot_status}`);
    },
    /** Resolves at the end with the result; after an exit perhaps late, or never. */
    perform: (mode: Mode, seconds: number) =>
      new Promise<Data>((tellEnd) => {
        const end = () => change({ controller_sequence_state: "completed" });
        performance = { mode, timer: setTimeout(end, (seconds * 1_000) / state.tempo), tellEnd };
        change({ controller_sequence_state: "running", current_state: mode, robot_status: statusOf[mode] });
      }),
  };
}
