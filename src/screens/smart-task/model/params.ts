import { isRecord } from "@/core/fromOutside";

export type Params = Record<string, unknown>;

/** Reads a param as text. The robot may have stored it as text, as a number, or as JSON in a text. */
export const paramStr = (value: unknown) =>
  ["string", "number", "boolean", "bigint"].includes(typeof value) ? String(value) : "";

export function objectParam(value: unknown): Params | undefined {
  if (isRecord(value)) return value;
  if (typeof value !== "string") return undefined;
  try {
    return objectParam(JSON.parse(value));
  } catch {
    return undefined;
  }
}
