type Kinds = { string: string; number: number };

/** Of a record from outside, the fields of these kinds: an object where a text was expected would blank the page. */
export function fieldsOf<Kind extends keyof Kinds>(record: unknown, ...kinds: Kind[]): Record<string, Kinds[Kind]> {
  const fields = Object.entries(record ?? {}).filter(([, value]) => kinds.includes(typeof value as Kind));
  return Object.fromEntries(fields);
}
