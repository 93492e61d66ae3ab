import { toastApi } from "@/core/overlays/toastApi";
import { useUserStore } from "@/core/useUserStore";
import { authApi } from "@/screens/auth/authApi";
import { i18n } from "@/texts";

import { ifStillSignedIn } from "./account/ifStillSignedIn";

/** Allows letters, digits and common Chinese characters. */
export const isValidNickname = (text: string) => /^[A-Za-z0-9\u4E00-\u9FA5]*$/.test(text);

/** An empty name changes nothing. */
export async function saveNickname(text: string) {
  const nickName = text.trim();
  if (!nickName) return;
  if (!useUserStore.getState().phonenumber) return toastApi.error(i18n.t("profile.pleaseLoginFirst"));
  try {
    await ifStillSignedIn(authApi.modifyNickName({ nickName }), () => {
      const { userInfo, setUserInfo } = useUserStore.getState();
      setUserInfo({ ...userInfo, nickName });
      toastApi.success(i18n.t("profile.nicknameUpdateSuccess"));
    });
  } catch {
    toastApi.error(i18n.t("profile.nicknameUpdateFailed"));
  }
}
