import { isRecord } from "@/core/fromOutside";

export type Params = Record<string, unknown>;

/** Reads a param as text. The robot may have stored a text as a number. */
export const paramStr = (value: unknown) =>
  ["string", "number", "boolean", "bigint"].includes(typeof value) ? String(value) : "";

/** Reads a param as an object. The robot may have stored the object as JSON in a text. */
export function objectParam(value: unknown): Params | undefined {
  if (isRecord(value)) return value;
  if (typeof value !== "string") return undefined;
  try {
    return objectParam(JSON.parse(value));
  } catch {
    return undefined;
  }
}
