import { Vibration } from "react-native";

export const haptics = {
  /** For each step of a drag. */
  tick: () => Vibration.vibrate(10),
  /** For a confirmed slide. */
  confirm: () => Vibration.vibrate([0, 100, 50, 100]),
};
