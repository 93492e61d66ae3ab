import { v4 as newGuid } from "uuid";

import type { Body } from "./part";

export const powerState = {
  battery: "86",
  bat_chg: "OFF",
};

export const createPower = ({ state, say }: Body) => ({
  commands: {},
  /** The robot asks whether it may lie down to save power. */
  promptLowPower: () =>
    say("notify_low_power_prompt", { result: "prompt", battery: Number(state.battery), message: "" }, newGuid()),
});
