import { officialWorksOf } from "../../officialWorks";
import { type Body, done, type Part } from "./part";

/** Dances and other runs. */
export const worksState = {
  controller_sequence_state: "",
  current_state: "",
};

export function createWorks({ state, change, onChange }: Body): Part {
  const held = (kind: "dances" | "motions") =>
    officialWorksOf(state.accid)[kind].filter(({ onlyAt }) => onlyAt !== "cloud");
  const end = () => {
    if (state.controller_sequence_state === "running") change({ controller_sequence_state: "completed" });
  };
  onChange(({ robot_status }) => {
    if (robot_status === "Damped") end();
  });

  return {
    commands: {
      request_get_dance_list: () => ({
        ...done,
        dances: held("dances").map(({ name }, i) => ({ id: i + 1, rc_mapping: name })),
      }),
      request_get_atomic_motion_list: () => ({
        ...done,
        motion_list: held("motions").map(({ name }, i) => ({ motion_index: i + 1, motion_name_en: name })),
      }),
      request_interrupt_action_joystick() {
        end();
        return done;
      },
    },
  };
}
