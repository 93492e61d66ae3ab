import type { Call, Handler, Reply, Service } from "../service";

type Words = readonly [english: string, chinese: string];

/** The words in the language that the app is set to. */
export const inLanguageOf = ({ headers }: Call, words: Words) =>
  words[headers["accept-language"]?.startsWith("zh") ? 1 : 0];

/** A handler throws this to refuse a call. The caller gets the message in the app's language. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    readonly words: Words,
    readonly retryAfterSeconds?: number,
  ) {
    super(words[0]);
  }

  replyTo(call: Call): Reply {
    const message = inLanguageOf(call, this.words);
    const { status, retryAfterSeconds } = this;
    if (!retryAfterSeconds) return { status, body: { message } };
    return { status, body: { message, error: { key: "RATE_LIMITED", details: [{ retryAfterSeconds }] } } };
  }
}

/** Turns each `Refusal` that a handler throws into a reply. */
export function withRefusals(service: Service): Service {
  const guarded =
    (handler: Handler): Handler =>
    async (call) => {
      try {
        return await handler(call);
      } catch (error) {
        if (error instanceof Refusal) return error.replyTo(call);
        throw error;
      }
    };
  return Object.fromEntries(Object.entries(service).map(([name, handler]) => [name, guarded(handler)]));
}

/** Allows `count` calls with the same key in `seconds`. The next one is refused, and says how long to wait. */
export function createLimit(count: number, seconds: number) {
  const passed = new Map<string, number[]>();
  return (key: string) => {
    const now = Date.now();
    const recent = (passed.get(key) ?? []).filter((time) => time > now - seconds * 1_000);
    if (recent.length >= count) {
      const wait = Math.ceil(recent[0]! / 1_000 + seconds - now / 1_000);
      throw new Refusal(429, ["Too many requests.", "请求过于频繁"], Math.max(wait, 1));
    }
    passed.set(key, [...recent, now]);
  };
}
