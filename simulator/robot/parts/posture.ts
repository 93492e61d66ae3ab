import { pause } from "../../pause";
import { type Body, type Data, done, type Part, refused } from "./part";

export const postureState = {
  robot_status: "Walk",
  /** How long it takes to stand up, sit down and the like. */
  postureMs: 1_000,
};

/** Brings the robot into a state, through another one that it reports on the way. */
export type Move = (through: string, to: string) => Promise<Data>;

export function createPosture({ state, change }: Body): Part & { move: Move } {
  let lastMove = Symbol();

  /** Takes its time. Whatever else the robot does meanwhile, above all damping, ends it. */
  const move: Move = async (through, to) => {
    const thisMove = Symbol(to);
    lastMove = thisMove;
    change({ robot_status: through });
    await pause(state.postureMs);
    if (lastMove !== thisMove || state.robot_status !== through) return refused("Interrupted");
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
      request_calibrate: () => move("Calibration", "ZeroTorque"),
      request_set_walk_mode: () => move("IkStand", "Walk"),
      request_enter_low_power() {
        if (state.robot_status !== "Walk") return { result: "fail_invalid_mode" };
        return move("LieDown", "LowPower");
      },
      request_get_robot_status: () => ({ ...done, robot_status: state.robot_status, walk_gait: state.walk_gait }),
    },
  };
}
