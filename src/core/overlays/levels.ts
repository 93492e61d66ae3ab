/**
 * The order of overlays that open by themselves, lowest first. Only a firmware installation and an expired login may
 * cover a run. Nothing may cover the run of a fleet, which has only one stop slider. "Gamepad not found" is below the
 * dialogs that the user opens (0), such as the help for it.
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
