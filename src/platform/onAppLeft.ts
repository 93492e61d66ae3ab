import { AppState } from "react-native";

/** Calls `left` when the user switches to another app, to the notifications or to a system dialog. */
export function onAppLeft(left: () => void) {
  const subscriptions = [
    AppState.addEventListener("blur", left),
    AppState.addEventListener("change", (state) => state !== "active" && left()),
  ];
  return () => subscriptions.forEach((subscription) => subscription.remove());
}

/** True while the user is in another app. */
export const isAppLeft = () => AppState.currentState === "background";
