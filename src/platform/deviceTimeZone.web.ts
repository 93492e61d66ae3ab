/** The browser's time zone. */
export const deviceTimeZone = (): string | undefined => new Intl.DateTimeFormat().resolvedOptions().timeZone;
