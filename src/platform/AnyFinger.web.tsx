import type { AnyFingerProps } from "./AnyFinger";

/** Browsers tell each button of its own finger. */
export const AnyFinger = ({ children }: AnyFingerProps) => children;
