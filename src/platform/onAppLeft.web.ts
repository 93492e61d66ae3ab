/** In a browser, this also covers a tab that is hidden or closed. */
export function onAppLeft(left: () => void) {
  const ifHidden = () => document.hidden && left();
  window.addEventListener("blur", left);
  window.addEventListener("pagehide", left);
  document.addEventListener("visibilitychange", ifHidden);
  return () => {
    window.removeEventListener("blur", left);
    window.removeEventListener("pagehide", left);
    document.removeEventListener("visibilitychange", ifHidden);
  };
}

let isLeft = false;
export const isAppLeft = () => isLeft;
onAppLeft(() => (isLeft = true));
const comeBack = () => (isLeft = false);
window.addEventListener("focus", comeBack);
// If the user presses something, the app is in front.
window.addEventListener("pointerdown", comeBack, true);
