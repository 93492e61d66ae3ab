/** Long names of files often differ at their end only. */
export const shortenInside = (name: string) => (name.length > 34 ? `${name.slice(0, 18)}…${name.slice(-14)}` : name);
