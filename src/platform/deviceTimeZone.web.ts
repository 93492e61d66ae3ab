/** The time zone that this browser is set to. Where there is Temporal, no date formats need loading for it. */
export const deviceTimeZone = (): string | undefined =>
  globalThis.Temporal?.Now.timeZoneId() ?? new Intl.DateTimeFormat().resolvedOptions().timeZone;
