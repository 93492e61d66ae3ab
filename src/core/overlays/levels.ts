/**
 * What opens by itself, from bottom to top: only an upgrade and a lost login may lie over a run, and nothing over that of
 * a fleet, which has but one stop. Whoever reads the help for a gamepad that is not found is told below it.
 */
export const levels = {
  gamepad: -1,
  lostLink: 1,
  faults: 2,
  lowPower: 3,
  run: 4,
  firmware: 5,
  session: 6,
  fleet: 7,
} as const;
