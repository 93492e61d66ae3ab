const SECRET = /passw|access_key/i;
const LONGEST = 200;

/** A frame as the log may show it: no password at any depth, no picture of a megabyte. */
export function maskSecrets(frame: string) {
  try {
    return JSON.stringify(JSON.parse(frame), (key, value: unknown) => {
      if (SECRET.test(key)) return "***";
      if (typeof value === "string" && value.length > LONGEST) return `(${value.length} characters)`;
      return value;
    });
  } catch {
    return `(${frame.length} characters that are not JSON)`;
  }
}
