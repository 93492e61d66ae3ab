/** A name from the address; as it was given, where its encoding is damaged. */
export function decodeRouteParam(param: string | string[] | undefined) {
  const text = (Array.isArray(param) ? param[0] : param) ?? "";
  try {
    return decodeURIComponent(text).trim();
  } catch {
    return text.trim();
  }
}
