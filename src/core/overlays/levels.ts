/** What opens by itself, from the bottom to the top: nothing may cover the stop of a run but an upgrade and a lost login. */
export const levels = { lostLink: 1, faults: 2, lowPower: 3, run: 4, firmware: 5, session: 6 } as const;
