/** In a browser, `left` is also called when the tab is hidden or closed. */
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
// A press proves that the user is back in the app.
window.addEventListener("pointerdown", comeBack, true);
