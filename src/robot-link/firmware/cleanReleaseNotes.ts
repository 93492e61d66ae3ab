/** Line breaks may be written out as text, with a backslash or a slash. */
const WRITTEN_BREAK = /\\r\\n|\\r|\\n|\/r\/n|\/r|\/n/g;

export const cleanReleaseNotes = (notes = "") => notes.replace(WRITTEN_BREAK, "\n").replace(/\r\n?/g, "\n").trim();
