import { toastApi } from "@/core/overlays/toastApi";
import { i18n } from "@/texts";

import { authApi, type CodePurpose, identifierOf } from "../authApi";

type CodeRequest = { account: string; purpose: CodePurpose; captchaToken?: string };

/** Sends verification codes, and checks what the user enters. Only the latest code is valid. */
export function createCodeVerification() {
  /** The id of the latest code. */
  let challenge = "";
  /**
   * The server checks a code only once. If the request that needs the proof fails, the next try sends the same proof.
   */
  let proof = "";

  return {
    /** Resolves to whether a code was sent. If none was sent, the previous code stays valid. */
    async send({ account, purpose, captchaToken }: CodeRequest) {
      proof = "";
      if (!account) return false;
      try {
        challenge = (await authApi.getVerifyCode({ ...identifierOf(account), purpose, captchaToken })).uuid;
      } catch {
        return false;
      }
      toastApi.success(i18n.t("auth.codeSent"));
      return true;
    },
    /** Resolves to the proof that the user has received the code. */
    async prove(digits: string) {
      if (!challenge) {
        toastApi.error(i18n.t("auth.verificationInvalid"));
        throw new Error("No code was sent");
      }
      proof ||= (await authApi.verifyCode(challenge, digits)).verificationToken;
      return proof;
    },
  };
}
