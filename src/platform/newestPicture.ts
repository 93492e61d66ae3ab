/** What an address shows by now: no cache may answer, and none keeps what it has shown before. */
export const newestPicture = (uri: string) => ({ uri, cache: "reload" }) as const;
