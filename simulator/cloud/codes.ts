import { randomInt, randomUUID } from "node:crypto";

import type { Call } from "../service";
import { createLimit, Refusal, withRefusals } from "./refusal";

const purposes = ["signIn", "signUp", "passwordReset", "rebindPhone", "rebindEmail", "accountDeletion"] as const;
export type Purpose = (typeof purposes)[number];

const CODE_LIFE = 5 * 60_000;
const TOKEN_LIFE = 10 * 60_000;
const MOST_TRIES = 5;

type SentCode = {
  identifier: string;
  purpose: Purpose;
  code: string;
  endsAt: number;
  tries: number;
};
type Proof = { identifier: string; purpose: Purpose; endsAt: number };

export const identifierIn = (body: Call["body"]): string => body.phoneNumber ?? body.email ?? "";

const expired = () => new Refusal(400, ["The code has expired. Please get a new one.", "验证码已过期，请重新获取"]);

/** Sends and checks verification codes. `requireMayReceive` throws if the identifier may not receive a code. */
export function createCodes(requireMayReceive: (identifier: string, purpose: Purpose, call: Call) => void) {
  const sent = new Map<string, SentCode>();
  const proofs = new Map<string, Proof>();
  const limit = createLimit(5, 60);

  const service = withRefusals({
    "POST /main/api/v1/auth/verification-codes": (call) => {
      const identifier = identifierIn(call.body);
      const { purpose } = call.body;
      if (!identifier || !purposes.includes(purpose)) throw new Refusal(400, ["Invalid request", "请求无效"]);
      requireMayReceive(identifier, purpose, call);
      limit(identifier);
      const challengeId = randomUUID();
      const code = String(randomInt(1_000_000)).padStart(6, "0");
      const endsAt = Date.now() + CODE_LIFE;
      sent.set(challengeId, { identifier, purpose, code, endsAt, tries: 0 });
      console.log(`\n  Verification code   ${code}\n`);
      return { body: { data: { challengeId, expiresAt: new Date(endsAt).toISOString(), retryAfterSeconds: 60 } } };
    },
    "POST /main/api/v1/auth/verification-codes/:id/verify": ({ params, body }) => {
      const entry = sent.get(params.id!);
      if (!entry || entry.endsAt < Date.now() || entry.tries >= MOST_TRIES) throw expired();
      if (body.code !== entry.code) {
        entry.tries += 1;
        throw new Refusal(400, ["Wrong verification code", "验证码错误"]);
      }
      // A code can be used only once.
      entry.endsAt = 0;
      const verificationToken = randomUUID();
      const { identifier, purpose } = entry;
      proofs.set(verificationToken, { identifier, purpose, endsAt: Date.now() + TOKEN_LIFE });
      return { body: { data: { verificationToken } } };
    },
  });

  /** Throws unless the token proves that the identifier has received a code for one of the purposes. */
  function requireProof(verificationToken: string | undefined, identifier: string, ...accepted: Purpose[]) {
    const proof = proofs.get(verificationToken ?? "");
    if (!proof || proof.endsAt < Date.now() || proof.identifier !== identifier || !accepted.includes(proof.purpose))
      throw expired();
  }
  /** The latest code that was sent to an identifier. */
  const latestFor = (identifier: string) =>
    [...sent.values()].findLast((entry) => entry.identifier === identifier)?.code;

  return { service, requireProof, latestFor };
}
