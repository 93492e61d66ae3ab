import Bell from "lucide-react-native/icons/bell";
import Info from "lucide-react-native/icons/info";
import Languages from "lucide-react-native/icons/languages";
import { useState } from "react";
import { Linking } from "react-native";

import { appVersion } from "@/core/appVersion";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { toastApi } from "@/core/overlays/toastApi";
import { ConfigSwitch } from "@/core/views/controls/ConfigSwitch";
import { LanguageSelectActionsheet } from "@/core/views/LanguageSelectActionsheet";
import { useLocaleStore, useTranslation } from "@/texts";

import { ProfileRow } from "./ProfileRow";
import { RowScreen } from "./RowScreen";
import { useNewerApp } from "./useNewerApp";

export function SettingPage() {
  const { t } = useTranslation();
  const locale = useLocaleStore((state) => state.locale);
  const { newer, isKnown, isChecking } = useNewerApp();
  const [hasNotifications, setHasNotifications] = useState(true);
  const [open, setOpen] = useState<"upgrade" | "language">();
  const close = () => setOpen(undefined);

  const download = () => {
    close();
    if (!newer?.downloadUrl) return;
    Linking.openURL(newer.downloadUrl).catch(() => toastApi.error(t("common.request.failed")));
  };
  const status = isKnown ? "setting.latestVersion" : isChecking ? "common.loading" : "common.request.failed";
  return (
    <RowScreen title={t("setting.title")}>
      <ProfileRow
        icon={Info}
        label={t("setting.aboutApp")}
        detail={`${t("setting.version")} V ${appVersion}`}
        onPress={() => setOpen("upgrade")}
      />
      <ProfileRow
        icon={Languages}
        label={t("common.languageSwitch")}
        detail={t(`language.${locale}`)}
        onPress={() => setOpen("language")}
      />
      <ProfileRow icon={Bell} label={t("setting.notificationManagement")}>
        <ConfigSwitch
          value={hasNotifications}
          label={t("setting.notificationManagement")}
          onValueChange={setHasNotifications}
        />
      </ProfileRow>
      <LanguageSelectActionsheet isOpen={open === "language"} onClose={close} />
      <ConfirmDialog
        isOpen={open === "upgrade"}
        width={560}
        title={t("setting.upgrade")}
        content={newer ? t("setting.updateAvailable", { version: `V ${newer.version}` }) : t(status)}
        cancelText={t("common.close")}
        confirmText={t("setting.downloadPackage")}
        showConfirm={!!newer}
        onCancel={close}
        onConfirm={download}
      />
    </RowScreen>
  );
}
