import { pause } from "../../pause";
import { type Body, type Data, done, type Part, refused } from "./part";

export const postureState = {
  robot_status: "Walk",
  /** How long a change of posture takes. */
  postureMs: 1_000,
  /** Whether the robot is changing its posture. */
  isShifting: false,
  /** What the robot does when it is told to calibrate. With "tarries", it agrees at once, but starts 5 s late. */
  calibration: "works" as "works" | "declined" | "fails" | "tarries",
  calibrationMs: 5_000,
};

/** Brings the robot into the state `to`. Before, the robot reports the state `through` for `ms` milliseconds. */
export type Move = (through: string, to: string, ms?: number) => Promise<Data>;

export function createPosture({ state, change, say }: Body): Part & { move: Move } {
  let latestMove = Symbol();

  /** Another change of `robot_status`, such as a stop, interrupts the move. */
  const move: Move = async (through, to, ms = state.postureMs) => {
    const thisMove = Symbol(to);
    latestMove = thisMove;
    change({ robot_status: through, isShifting: true });
    await pause(ms);
    if (latestMove === thisMove) state.isShifting = false;
    if (latestMove !== thisMove || state.robot_status !== through) return refused("Interrupted");
    change({ robot_status: to });
    return done;
  };

  return {
    move,
    commands: {
      request_damping() {
        change({ robot_status: "Damped" });
        return done;
      },
      request_standup: ({ mode }) => move(mode === "sitting" ? "FromBoxStandUp" : "StandUp", "Walk"),
      request_lie_down: () => move("LieDown", "LieDown"),
      request_from_stand_to_sit: () => move("SitDown", "SitDown"),
      /** The robot answers at once, and reports the end separately. */
      request_calibrate() {
        const { calibration, calibrationMs } = state;
        if (calibration === "declined") return refused("Not in its sling");
        void pause(calibration === "tarries" ? 5_000 : 0)
          .then(() => move("Calibration", "ZeroTorque", calibrationMs))
          .then((end) => say("notify_calibrate", calibration === "fails" ? refused("Left knee out of range") : end));
        return done;
      },
      request_set_walk_mode: () => move("IkStand", "Walk"),
      request_enter_low_power() {
        if (state.robot_status !== "Walk") return { result: "fail_invalid_mode" };
        return move("LieDown", "LowPower");
      },
      request_get_robot_status: () => ({ ...done, robot_status: state.robot_status, walk_gait: state.walk_gait }),
    },
  };
}
