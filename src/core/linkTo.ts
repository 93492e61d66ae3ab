import type { HrefObject } from "expo-router";

/** A screen and what it is opened for, names of any kind too: the router decodes them twice, but encodes them once. */
export function linkTo(pathname: string, params: Record<string, string | undefined>): HrefObject {
  const given = Object.entries(params).filter(([, value]) => value !== undefined);
  return { pathname, params: Object.fromEntries(given.map(([name, value]) => [name, encodeURIComponent(value!)])) };
}
