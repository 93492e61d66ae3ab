/** What servers and robots send may be anything. These read of it what the app expects, and nothing else. */
export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === "object" && value !== null && !Array.isArray(value);

export const plainText = (value: unknown) => (typeof value === "string" ? value : "");
export const trimmedText = (value: unknown) => plainText(value).trim();

export const positiveNumber = (value: unknown) =>
  typeof value === "number" && Number.isFinite(value) && value > 0 ? value : undefined;

export const recordsOf = (value: unknown) => (Array.isArray(value) ? value.filter(isRecord) : []);

export const textsOf = (value: unknown) =>
  Array.isArray(value) ? value.filter((element): element is string => typeof element === "string") : [];

/** Web addresses only: anything else is neither fetched nor played nor handed to a robot. */
export const webAddress = (value: unknown) =>
  typeof value === "string" && /^https?:\/\//.test(value) ? value : undefined;

type Kinds = { string: string; number: number };
/** Of a record from outside, the fields of these kinds: an object where a text was expected would blank the page. */
export function fieldsOf<Kind extends keyof Kinds>(record: unknown, ...kinds: Kind[]): Record<string, Kinds[Kind]> {
  const fields = Object.entries(record ?? {}).filter(([, value]) => kinds.includes(typeof value as Kind));
  return Object.fromEntries(fields);
}
