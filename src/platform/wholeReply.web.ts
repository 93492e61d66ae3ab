/** Browsers tell of a break themselves, and choose the packing. */
export const unpacked = (init: RequestInit) => init;
export const wholeText = (response: Response) => response.text();
