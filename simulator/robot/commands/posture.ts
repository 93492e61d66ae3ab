import { pause } from "../../pause";
import { type Body, type Commands, done, refused } from "./command";

const standing = { x: 0, y: 0, yaw: 0 };
const moves = new WeakMap<Body, symbol>();

/** Takes its time. A newer posture, above all damping, ends an older one that is still under way. */
async function move(robot: Body, through: string, to: string) {
  const thisMove = Symbol(to);
  moves.set(robot, thisMove);
  robot.change({ robot_status: through, velocity: standing });
  await pause(robot.state.postureMs);
  if (moves.get(robot) !== thisMove) return refused("Interrupted");
  robot.change({ robot_status: to });
  return done;
}

export const posture: Commands = {
  request_damping(_, robot) {
    moves.delete(robot);
    const { controller_sequence_state: run } = robot.state;
    const controller_sequence_state = run === "running" ? "completed" : run;
    robot.change({ robot_status: "Damped", velocity: standing, controller_sequence_state });
    return done;
  },
  request_standup: ({ mode }, robot) => move(robot, mode === "sitting" ? "FromBoxStandUp" : "StandUp", "Walk"),
  request_lie_down: (_, robot) => move(robot, "LieDown", "LieDown"),
  request_from_stand_to_sit: (_, robot) => move(robot, "SitDown", "SitDown"),
  request_calibrate: (_, robot) => move(robot, "Calibration", "ZeroTorque"),
  request_set_walk_mode: (_, robot) => move(robot, "IkStand", "Walk"),
  request_enter_low_power(_, robot) {
    if (robot.state.robot_status !== "Walk") return { result: "fail_invalid_mode" };
    return move(robot, "LieDown", "LowPower");
  },
};
