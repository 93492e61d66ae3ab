/** Browsers load a picture again only if its address changes. */
export const newestPicture = (uri: string) => ({ uri: `${uri}?t=${Date.now()}` });
