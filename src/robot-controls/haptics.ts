import { Vibration } from "react-native";

export const haptics = {
  /** A drag has passed a step. */
  tick: () => Vibration.vibrate(10),
  /** A slide was confirmed. */
  confirm: () => Vibration.vibrate([0, 100, 50, 100]),
};
