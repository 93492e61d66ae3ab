import { toastApi } from "@/core/overlays/toastApi";
import { i18n } from "@/texts";

import { authApi, identifierOf, type Purpose } from "../authApi";

/** The verification codes of a page. Each code is valid for one account and one purpose only. */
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
  /** The id of the last code that was sent. */
  let challenge = "";
  let sending: Promise<boolean> | undefined;
  /**
   * The proofs, by the digits that the user has entered. They are kept because the server accepts each code only once.
   */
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
    /** Resolves to whether a code was sent. If not, the previous one stays valid. */
    send: (captchaToken?: string) => (sending ??= request(captchaToken).finally(() => (sending = undefined))),
    /**
     * Resolves to the proof of the code. If the request that needs the proof fails, the next try gets the same proof.
     */
    prove: (digits: string) => {
      const tried = proofs;
      const proof = tried.get(digits) ?? check(digits);
      tried.set(digits, proof);
      proof.catch(() => tried.delete(digits));
      return proof;
    },
  };
}
