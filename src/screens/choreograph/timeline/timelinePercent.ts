/** The width of the timeline's content stands for this time. Its parts are placed in percent, so they follow each zoom. */
export const CONTENT_SECONDS = 100;

/** A time or a duration as a style value, for the parts of the timeline. */
export const timelinePercent = (seconds: number) => `${(seconds / CONTENT_SECONDS) * 100}%` as const;
