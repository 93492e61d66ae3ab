import Languages from "lucide-react-native/icons/languages";

import { IconButton } from "@/core/views/controls/IconButton";
import { useLocaleStore, useTranslation } from "@/texts";

/** From one language to the other. */
export function LanguageToggle() {
  const { t } = useTranslation();
  const { locale, setLocale } = useLocaleStore();
  const change = () => setLocale(locale === "zh" ? "en" : "zh");
  return <IconButton icon={Languages} label={t("setting.languageSwitch")} onPress={change} />;
}
