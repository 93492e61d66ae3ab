/** A text up to its first colon, and what follows. */
export function splitHelpText(text: string) {
  const end = text.search(/[:：]/) + 1 || text.length;
  return { head: text.slice(0, end), rest: text.slice(end).trimStart() };
}
