/** In a browser also when the tab is hidden or closed. */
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
