/** Data from servers and robots may contain anything. These functions return the expected type and drop the rest. */
export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === "object" && value !== null && !Array.isArray(value);

export const plainText = (value: unknown) => (typeof value === "string" ? value : "");
export const trimmedText = (value: unknown) => plainText(value).trim();

export const positiveNumber = (value: unknown) =>
  typeof value === "number" && Number.isFinite(value) && value > 0 ? value : undefined;

export const recordsOf = (value: unknown) => (Array.isArray(value) ? value.filter(isRecord) : []);

export const stringsIn = (value: unknown) =>
  Array.isArray(value) ? value.filter((element): element is string => typeof element === "string") : [];

/** Accepts web addresses only: nothing else may be fetched, played or sent to a robot. */
export const webAddress = (value: unknown) =>
  typeof value === "string" && /^https?:\/\//.test(value) ? value : undefined;

type Kinds = { string: string; number: number };
/** Returns the fields that have one of these types. Rendering an object instead of a text would blank the page. */
export function fieldsOf<Kind extends keyof Kinds>(record: unknown, ...kinds: Kind[]): Record<string, Kinds[Kind]> {
  const fields = Object.entries(record ?? {}).filter(([, value]) => kinds.includes(typeof value as Kind));
  return Object.fromEntries(fields);
}
