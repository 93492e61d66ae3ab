const hold = (event: TouchEvent) => event.preventDefault();

/** Without this, a browser treats the first vertical movement as a scroll, and cancels the touch. */
export function blockScroll() {
  document.addEventListener("touchmove", hold, { passive: false });
  return () => document.removeEventListener("touchmove", hold);
}
