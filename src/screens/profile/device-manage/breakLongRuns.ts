/** Lets a line that is drawn with one character wrap. Words have no letter three times in a row, so they stay whole. */
export const breakLongRuns = (text: string) => text.replace(/(.)\1{2,}/gu, (run) => [...run].join("\u200B"));
