import { router } from "expo-router";

/**
 * Of the page that the app was opened with, the browser's history knows only the address, and going back there would build
 * the whole app anew, also the slide that a finger is on. From its first change on, it knows the page itself.
 */
export function keepFirstPage() {
  const changing = setTimeout(() => router.setParams({}));
  return () => clearTimeout(changing);
}
