/** How every knob returns to its place. */
// With the platform's own mass, 4, it would swing past its place and out of its track.
export const springBack = { damping: 80, stiffness: 800, mass: 2 };
