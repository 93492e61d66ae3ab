import { toastApi } from "@/core/overlays/toastApi";
import { i18n } from "@/texts";

import { authApi, identifierOf, type Purpose } from "../authApi";

/** The codes of one page: each serves its account and its purpose alone, for as long as the page lives. */
export function createCodes() {
  const codes = new Map<string, Code>();
  return (account: string, purpose: Purpose) => {
    const key = `${purpose} ${account}`;
    const code = codes.get(key) ?? createCode(account, purpose);
    codes.set(key, code);
    return code;
  };
}

export type Code = ReturnType<typeof createCode>;

function createCode(account: string, purpose: Purpose) {
  /** The last one that was sent. */
  let challenge = "";
  let sending: Promise<boolean> | undefined;
  /** By the digits that were entered: the server grants a code once only. */
  let proofs = new Map<string, Promise<string>>();

  async function request(captchaToken?: string) {
    if (!account) return false;
    try {
      challenge = (await authApi.getVerifyCode({ ...identifierOf(account), purpose, captchaToken })).uuid;
    } catch {
      return false;
    }
    proofs = new Map();
    toastApi.success(i18n.t("auth.codeSent"));
    return true;
  }
  async function check(digits: string) {
    const proof = challenge && (await authApi.verifyCode(challenge, digits)).verificationToken;
    if (proof) return proof;
    const message = i18n.t("auth.verificationInvalid");
    toastApi.error(message);
    throw new Error(message);
  }

  return {
    account,
    isSent: () => !!challenge,
    /** Answers whether that went well. If not, the one sent before stays good. */
    send: (captchaToken?: string) => (sending ??= request(captchaToken).finally(() => (sending = undefined))),
    /** When what follows fails, the same proof serves the next try. */
    prove: (digits: string) => {
      const tried = proofs;
      const proof = tried.get(digits) ?? check(digits);
      tried.set(digits, proof);
      proof.catch(() => tried.delete(digits));
      return proof;
    },
  };
}
