const hold = (event: TouchEvent) => event.preventDefault();

/**
 * Keeps lists from scrolling until the returned function is called. Otherwise, a browser would treat the first vertical
 * movement of a drag as a scroll, and cancel the touch.
 */
export function blockScroll() {
  document.addEventListener("touchmove", hold, { passive: false });
  return () => document.removeEventListener("touchmove", hold);
}
