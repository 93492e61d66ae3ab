import { router } from "expo-router";

import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { levels } from "@/core/overlays/levels";
import { useUserStore } from "@/core/useUserStore";
import { useTranslation } from "@/texts";

/** Leads back to sign-in when the login no longer counts. */
export function SessionExpiredDialog() {
  const { t } = useTranslation();
  const { isSessionExpired, setSessionExpired, clearUser } = useUserStore();
  const signInAgain = () => {
    clearUser();
    router.replace("/(auth)/login");
  };
  return (
    <ConfirmDialog
      isOpen={isSessionExpired}
      level={levels.session}
      content={t("auth.sessionExpired")}
      confirmText={t("common.confirm")}
      onCancel={() => setSessionExpired(false)}
      onConfirm={signInAgain}
    />
  );
}
