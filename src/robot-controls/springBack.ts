/**
 * How every knob springs back. With the library's default mass of 4, the knob would swing past its place and out of its
 * track.
 */
export const springBack = { damping: 80, stiffness: 800, mass: 2 };
