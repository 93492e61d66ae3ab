import { plainText } from "@/core/fromOutside";

/** The robot's own words for why it refuses. Only a text may reach the screen. */
export const reasonOf = ({ message }: { message?: unknown }) => plainText(message) || undefined;
