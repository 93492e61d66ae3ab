import { AppState } from "react-native";

/** Calls `left` when the user turns from the app to another one, to the notifications or to a system dialog. */
export function onAppLeft(left: () => void) {
  const subscriptions = [
    AppState.addEventListener("blur", left),
    AppState.addEventListener("change", (state) => state !== "active" && left()),
  ];
  return () => subscriptions.forEach((subscription) => subscription.remove());
}

/** Whether the user has not come back from another app yet. */
export const isAppLeft = () => AppState.currentState === "background";
