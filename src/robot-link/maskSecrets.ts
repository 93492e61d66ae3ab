const SECRET = /passw|access_key/i;
const LONGEST = 200;

/** Returns what the log may show of a frame: no passwords at any depth, and no long values such as pictures. */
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
