import { createDecipheriv, randomInt, randomUUID } from "node:crypto";

import { drawPuzzle } from "./captchaPicture";
import { createLimit, Refusal, withRefusals } from "./refusal";

/** How far from the hole the piece may be, in a picture that is 310 pixels wide. */
const TOLERANCE = 5;
const TOKEN_LIFE = 10 * 60_000;

type Challenge = { token: string; secretKey: string; identifier: string; x: number };

/** The slider puzzle. The app only sends the position of the piece, which is checked here. */
export function createCaptcha() {
  const challenges = new Map<string, Challenge>();
  const passes = new Map<string, { identifier: string; endsAt: number }>();
  const limit = createLimit(20, 60);
  const puzzle = {
    /** Whether answers must be encrypted. */
    hasSecretKey: true,
    /** The position of the hole in the latest puzzle, in a picture that is 310 pixels wide. */
    x: 0,
  };

  const service = withRefusals({
    "POST /main/api/v1/security/captcha/challenges": ({ body: { identifier } }) => {
      limit(identifier);
      const challengeId = randomUUID();
      const x = randomInt(90, 250);
      const secretKey = puzzle.hasSecretKey ? randomUUID().replaceAll("-", "").slice(0, 16) : "";
      const token = randomUUID();
      challenges.set(challengeId, { token, secretKey, identifier, x });
      puzzle.x = x;
      return { body: { data: { challengeId, payload: { token, secretKey, ...drawPuzzle(x) } } } };
    },
    "POST /main/api/v1/security/captcha/challenges/:id/verify": ({ params, body }) => {
      const challenge = challenges.get(params.id!);
      // Each puzzle accepts only one answer. Otherwise, the position could be found by trying.
      challenges.delete(params.id!);
      if (!challenge || challenge.token !== body.token || !isFitting(body.pointJson, challenge))
        throw new Refusal(400, ["The piece does not fit", "拼图未对齐"]);
      const captchaToken = randomUUID();
      passes.set(captchaToken, { identifier: challenge.identifier, endsAt: Date.now() + TOKEN_LIFE });
      return { body: { data: { captchaToken } } };
    },
  });

  /** Whether a puzzle was solved for this identifier. Until the token expires, several codes can be sent with it. */
  function isPassed(captchaToken: string | undefined, identifier: string) {
    const pass = passes.get(captchaToken ?? "");
    return pass?.identifier === identifier && pass.endsAt > Date.now();
  }
  return { service, puzzle, isPassed };
}

function isFitting(pointJson: string, { secretKey, x }: Challenge) {
  try {
    const answer = JSON.parse(secretKey ? decrypt(pointJson, secretKey) : pointJson);
    return Math.abs(answer.x - x) <= TOLERANCE;
  } catch {
    return false;
  }
}

function decrypt(text: string, key: string) {
  const decipher = createDecipheriv("aes-128-ecb", key, null);
  return decipher.update(text, "base64", "utf8") + decipher.final("utf8");
}
