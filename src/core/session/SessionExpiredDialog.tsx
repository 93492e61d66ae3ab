import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { levels } from "@/core/overlays/levels";
import { useUserStore } from "@/core/useUserStore";
import { useTranslation } from "@/texts";

/** Asks whether to sign in again when the login has expired. */
export function SessionExpiredDialog() {
  const { t } = useTranslation();
  const { isSessionExpired, setSessionExpired, clearUser } = useUserStore();
  return (
    <ConfirmDialog
      isOpen={isSessionExpired}
      level={levels.session}
      content={t("common.account.sessionExpired")}
      confirmText={t("common.confirm")}
      onCancel={() => setSessionExpired(false)}
      onConfirm={clearUser}
    />
  );
}
