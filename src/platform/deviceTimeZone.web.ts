/** The browser's time zone. `Temporal` is preferred, because it does not load date formats. */
export const deviceTimeZone = (): string | undefined =>
  globalThis.Temporal?.Now.timeZoneId() ?? new Intl.DateTimeFormat().resolvedOptions().timeZone;
