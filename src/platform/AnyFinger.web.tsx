import type { AnyFingerProps } from "./AnyFinger";

/** Only needed on Android: browsers send each touch to the button under it. */
export const AnyFinger = ({ children }: AnyFingerProps) => children;
