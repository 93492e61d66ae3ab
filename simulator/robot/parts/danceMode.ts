import { pause } from "../../pause";
import { type Body, done, type Part } from "./part";
import type { Performer } from "./performer";

export const danceModeState = {
  /** The time between the robot's answer and the change of its mode. */
  danceModeMs: 300,
};

/** The mode in which the robots of a fleet wait for their dance. A single robot dances in the same mode. */
export const createDanceMode = ({ state, change }: Body, performer: Performer): Part => ({
  commands: {
    request_enter_dance_mode({ mode }) {
      const refusal = mode ? performer.refusal() : undefined;
      if (refusal) return refusal;
      void pause(state.danceModeMs).then(() => {
        if (mode && !performer.refusal()) change({ robot_status: "Menu", current_state: "Menu" });
        if (!mode && state.robot_status === "Menu") change({ robot_status: "Walk" });
      });
      return done;
    },
  },
});
