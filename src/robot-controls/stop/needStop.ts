import { useMoving } from "@/robot-link/linkEnd";

type Need = { isEndless: boolean };
const needs = new Set<Need>();

/**
 * For what comes and goes: as long as the function that it gives was told that the robot moves, there is a stop on every
 * screen, and the link stays. `isEndless`: it has no end of its own, so nobody waits for that.
 */
export function createNeed(isEndless = false) {
  const need: Need = { isEndless };
  return (isMoving: boolean) => {
    if (needs.has(need) === isMoving) return;
    if (isMoving) needs.add(need);
    else needs.delete(need);
    useMoving.setState({ isMoved: needs.size > 0, isBusy: [...needs].some(({ isEndless }) => !isEndless) });
  };
}

/** Until the returned function is called: the robot moves, wherever its user goes. */
export function needStop(isEndless = false) {
  const need = createNeed(isEndless);
  need(true);
  return () => need(false);
}
