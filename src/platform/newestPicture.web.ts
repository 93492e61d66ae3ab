/** A browser loads a picture anew only under another address. */
export const newestPicture = (uri: string) => ({ uri: `${uri}?t=${Date.now()}` });
