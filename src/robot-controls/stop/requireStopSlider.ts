import { useMoving } from "@/robot-link/linkEnd";

/** `allowsLinkEnd`: the user may end the link although the robot may be moving. */
type Need = { allowsLinkEnd?: boolean };
const needs = new Set<Need>();

/**
 * Creates a switch for a movement that starts and ends repeatedly. While the switch is on, every screen has a stop
 * slider, and the link is kept.
 */
export function createStopSliderSwitch(options: Need = {}) {
  const need = { ...options };
  return (isMoving: boolean) => {
    if (needs.has(need) === isMoving) return;
    if (isMoving) needs.add(need);
    else needs.delete(need);
    useMoving.setState({ isMoving: needs.size > 0, isBusy: [...needs].some(({ allowsLinkEnd }) => !allowsLinkEnd) });
  };
}

/** Until the returned function is called, every screen has a stop slider, and the link is kept. */
export function requireStopSlider(options?: Need) {
  const need = createStopSliderSwitch(options);
  need(true);
  return () => need(false);
}
