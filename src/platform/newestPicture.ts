/** The current picture at this address. Without `reload`, a cache may return an older one. */
export const newestPicture = (uri: string) => ({ uri, cache: "reload" }) as const;
