import { copySongsToAccount } from "@/content/importedSongs";
import { isEmailAddress } from "@/core/isEmailAddress";
import { toastApi } from "@/core/overlays/toastApi";
import { useUserStore } from "@/core/useUserStore";
import { authApi, identifierOf } from "@/screens/auth/authApi";
import { i18n } from "@/texts";

import { ifStillSignedIn } from "./ifStillSignedIn";

// Both requests below replace the user's login on the server. The app has to store the new login, even if the user has
// closed the dialog meanwhile.

/** Changes the phone number or e-mail address of the account. */
export const rebindAccount = (change: Parameters<typeof authApi.rebind>[0]) =>
  ifStillSignedIn(authApi.rebind(change), ({ token }) => {
    const { newIdentifier } = change;
    const isEmail = isEmailAddress(newIdentifier);
    const { userInfo, setUserInfo } = useUserStore.getState();
    toastApi.success(i18n.t(`profile.accountSecurity.${isEmail ? "emailChanged" : "phoneChanged"}`));
    storeLogin(token, newIdentifier);
    if (userInfo) setUserInfo({ ...userInfo, [isEmail ? "email" : "phonenumber"]: newIdentifier });
  });

export const replacePassword = (identifier: string, verificationToken: string, password: string) =>
  ifStillSignedIn(authApi.resetPassword({ ...identifierOf(identifier), verificationToken, password }), ({ token }) => {
    toastApi.success(i18n.t("profile.accountSecurity.passwordChanged"));
    storeLogin(token, identifier);
  });

function storeLogin(token: string, phonenumber: string) {
  const { phonenumber: before, setUser } = useUserStore.getState();
  setUser({ token, phonenumber });
  copySongsToAccount(before ?? "", phonenumber).catch((error) =>
    console.warn("[account] the songs were not copied to the account", error),
  );
}
