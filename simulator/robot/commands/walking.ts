import { type Body, type Commands, done, refused } from "./command";

const PATIENCE_MS = 500;
const stops = new WeakMap<Body, NodeJS.Timeout>();

export const walking: Commands = {
  /** Gets no reply. Without a next one, the robot stops by itself. */
  request_set_walk_vel({ x, y, yaw }, robot) {
    if (robot.state.robot_status !== "Walk") return undefined;
    robot.state.velocity = { x, y, yaw };
    clearTimeout(stops.get(robot));
    const stop = () => robot.change({ velocity: { x: 0, y: 0, yaw: 0 } });
    stops.set(robot, setTimeout(stop, PATIENCE_MS));
    return undefined;
  },
  request_set_walk_gait({ gait }, robot) {
    if (gait !== "walk" && gait !== "catwalk") return refused("Unknown gait");
    robot.change({ walk_gait: gait });
    return done;
  },
};
