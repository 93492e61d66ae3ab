import { useMoving } from "@/robot-link/linkEnd";

type Need = { isEndless: boolean };
const needs = new Set<Need>();

/**
 * Creates a switch for something that starts and ends repeatedly. While it is on, every screen has a stop slider, and
 * the link is kept. `isEndless`: the movement has no end that the user could wait for, so the user may still end the
 * link.
 */
export function createStopSliderSwitch(isEndless = false) {
  const need: Need = { isEndless };
  return (isMoving: boolean) => {
    if (needs.has(need) === isMoving) return;
    if (isMoving) needs.add(need);
    else needs.delete(need);
    useMoving.setState({ isMoving: needs.size > 0, isBusy: [...needs].some(({ isEndless }) => !isEndless) });
  };
}

/**
 * Until the returned function is called, the robot may be moving: every screen shows a stop slider, and the link is
 * kept. `isEndless`: see `createStopSliderSwitch`.
 */
export function requireStopSlider(isEndless = false) {
  const need = createStopSliderSwitch(isEndless);
  need(true);
  return () => need(false);
}
