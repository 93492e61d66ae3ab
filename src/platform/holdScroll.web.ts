const hold = (event: TouchEvent) => event.preventDefault();

/** Else a browser takes the first move up or down for a scroll, and the finger away from the app. */
export function holdScroll() {
  document.addEventListener("touchmove", hold, { passive: false });
  return () => document.removeEventListener("touchmove", hold);
}
