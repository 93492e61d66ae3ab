import { AppState } from "react-native";

/** Calls `left` when the user turns from the app to another one, to the notifications or to a system dialog. */
export function onAppLeft(left: () => void) {
  const subscriptions = [
    AppState.addEventListener("blur", left),
    AppState.addEventListener("change", (state) => state !== "active" && left()),
  ];
  return () => subscriptions.forEach((subscription) => subscription.remove());
}

let isLeft = false;
/** Whether the user has not come back yet. */
export const isAppLeft = () => isLeft;
onAppLeft(() => (isLeft = true));
const comeBack = () => (isLeft = false);
AppState.addEventListener("focus", comeBack);
AppState.addEventListener("change", (state) => state === "active" && comeBack());
