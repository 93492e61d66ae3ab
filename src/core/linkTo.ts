import type { HrefObject } from "expo-router";

/**
 * A route with parameters, which may contain any characters. The router decodes parameters twice but encodes them once,
 * so they are encoded here once more.
 */
export function linkTo(pathname: string, params: Record<string, string | undefined>): HrefObject {
  const given = Object.entries(params).filter(([, value]) => value !== undefined);
  return { pathname, params: Object.fromEntries(given.map(([name, value]) => [name, encodeURIComponent(value!)])) };
}
