/** Shortens a long file name in the middle, because such names often differ only at the end. */
export const truncateMiddle = (name: string) => (name.length > 34 ? `${name.slice(0, 18)}…${name.slice(-14)}` : name);
