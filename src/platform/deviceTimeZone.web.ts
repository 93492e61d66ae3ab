export const deviceTimeZone = (): string | undefined => new Intl.DateTimeFormat().resolvedOptions().timeZone;
