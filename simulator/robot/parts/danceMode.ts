import { pause } from "../../pause";
import { type Body, done, type Part } from "./part";
import type { Stage } from "./performance";

export const danceModeState = {
  /** The time between the robot's answer and the change of its mode. */
  danceModeMs: 300,
};

/** The mode in which the robots of a fleet wait for their dance. It is that of the action library. */
export const createDanceMode = ({ state, change }: Body, stage: Stage): Part => ({
  commands: {
    request_enter_dance_mode({ mode }) {
      const refusal = mode ? stage.refusal() : undefined;
      if (refusal) return refusal;
      void pause(state.danceModeMs).then(() => {
        if (mode && !stage.refusal()) change({ robot_status: "Menu", current_state: "Menu" });
        if (!mode && state.robot_status === "Menu") change({ robot_status: "Walk" });
      });
      return done;
    },
  },
});
