/** How every knob returns to its place. */
export const springBack = { damping: 80, stiffness: 800 };
