import { plainText } from "@/core/fromOutside";

/** Why the robot has refused, in its own words. Only a text may reach the screen. */
export const reasonOf = ({ message }: { message?: unknown }) => plainText(message) || undefined;
