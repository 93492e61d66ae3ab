import { type Body, done, type Part, refused } from "./part";

const COMMAND_LIFE_MS = 500;
const standing = { x: 0, y: 0, yaw: 0 };

export const walkingState = {
  walk_gait: "walk",
  /** The robot's current speed, in metres and radians per second. */
  velocity: standing,
};

export function createWalking({ state, change, onChange }: Body): Part {
  let stopping: NodeJS.Timeout | undefined;
  onChange(({ robot_status = "Walk" }) => {
    if (robot_status !== "Walk") state.velocity = standing;
  });

  return {
    commands: {
      /** The robot does not answer this command. If no further one follows, the robot stops by itself. */
      request_set_walk_vel({ x, y, yaw }) {
        if (state.robot_status !== "Walk") return undefined;
        state.velocity = { x, y, yaw };
        clearTimeout(stopping);
        stopping = setTimeout(() => change({ velocity: standing }), COMMAND_LIFE_MS);
        return undefined;
      },
      request_set_walk_gait({ gait }) {
        if (gait !== "walk" && gait !== "catwalk") return refused("Unknown gait");
        change({ walk_gait: gait });
        return done;
      },
    },
  };
}
