import { type Commands, done } from "./command";

/** Dances and other runs. */
export const works: Commands = {
  request_interrupt_action_joystick(_, robot) {
    if (robot.state.controller_sequence_state === "running") robot.change({ controller_sequence_state: "completed" });
    return done;
  },
};
