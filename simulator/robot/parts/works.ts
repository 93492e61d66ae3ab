import { type Body, done, type Part } from "./part";

/** Dances and other runs. */
export const worksState = {
  controller_sequence_state: "",
  current_state: "",
};

export function createWorks({ state, change, onChange }: Body): Part {
  const end = () => {
    if (state.controller_sequence_state === "running") change({ controller_sequence_state: "completed" });
  };
  onChange(({ robot_status }) => {
    if (robot_status === "Damped") end();
  });

  return {
    commands: {
      request_interrupt_action_joystick() {
        end();
        return done;
      },
    },
  };
}
