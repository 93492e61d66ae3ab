import { router } from "expo-router";

/**
 * The browser remembers only the address of the page with which the app was opened. Going back there would build the
 * whole app again, including a slider that is under the user's finger. After the first change of the parameters, the
 * browser remembers the page itself.
 */
export function preventReloadOnBack() {
  const changing = setTimeout(() => router.setParams({}));
  return () => clearTimeout(changing);
}
