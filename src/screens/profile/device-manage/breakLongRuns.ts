/**
 * Lets a line that consists of one repeated character wrap. No word has the same letter three times in a row, so words
 * stay whole.
 */
export const breakLongRuns = (text: string) => text.replace(/(.)\1{2,}/gu, (run) => [...run].join("\u200B"));
