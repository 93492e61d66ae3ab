import { toastApi } from "@/core/overlays/toastApi";
import { authApi, type Purpose } from "@/screens/auth/authApi";
import { i18n } from "@/texts";

import { toIdentifier } from "./identifiers";

/** A code for one identifier and one purpose, and the proof that it gives: neither can serve anything else. */
export function createCode(identifier: string, purpose: Purpose) {
  let challenge = "";
  let proof = "";

  return {
    identifier,
    /** Sends one, or another one that takes its place; answers whether that went well, and tells the user. */
    send: async () => {
      proof = "";
      if (!identifier) return false;
      try {
        const { uuid } = await authApi.getVerifyCode({ ...toIdentifier(identifier), purpose });
        challenge = uuid ?? "";
      } catch {
        return false;
      }
      toastApi.success(i18n.t("profile.accountSecurity.codeSent"));
      return true;
    },
    /** A good code is checked once: when what follows fails, its proof serves the next try. */
    prove: async (digits: string) => {
      proof ||= (await authApi.verifyCode(challenge, digits)).verificationToken;
      if (proof) return proof;
      const message = i18n.t("profile.accountSecurity.completeVerifyFirst");
      toastApi.error(message);
      throw new Error(message);
    },
  };
}

export type Code = ReturnType<typeof createCode>;
