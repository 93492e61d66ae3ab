/**
 * The width of the timeline's content, in seconds. Everything on the timeline is placed in percent of this width, so a
 * zoom only has to change the width.
 */
export const CONTENT_SECONDS = 100;

/** Converts a time or a duration to a position or a width on the timeline. */
export const timelinePercent = (seconds: number) => `${(seconds / CONTENT_SECONDS) * 100}%` as const;
