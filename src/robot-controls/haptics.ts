import { Vibration } from "react-native";

export const haptics = {
  /** The user feels this at each step of a drag. */
  tick: () => Vibration.vibrate(10),
  /** The user feels this when a slide is confirmed. */
  confirm: () => Vibration.vibrate([0, 100, 50, 100]),
};
