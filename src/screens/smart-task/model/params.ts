import { isRecord } from "@/core/fromOutside";

export type Params = Record<string, unknown>;

/** Robots keep params in whatever form: texts, numbers, or JSON within a text. */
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
