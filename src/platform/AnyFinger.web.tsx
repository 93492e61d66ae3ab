import type { AnyFingerProps } from "./AnyFinger";

/** Browsers send each touch to the button under it. */
export const AnyFinger = ({ children }: AnyFingerProps) => children;
