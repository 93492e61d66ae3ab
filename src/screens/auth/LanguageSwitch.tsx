import Globe from "lucide-react-native/icons/globe";
import { useState } from "react";

import { designStyles } from "@/core/design/designStyles";
import { LinkButton } from "@/core/views/controls/LinkButton";
import { LanguageSelectActionsheet } from "@/core/views/LanguageSelectActionsheet";
import { languageAfter, useLocaleStore, useTranslation } from "@/texts";

/** The button shows the next language's own name, for users who can't read the current language. */
export function LanguageSwitch() {
  const styles = useStyles();
  const { t } = useTranslation();
  const next = useLocaleStore(({ locale }) => languageAfter(locale));
  const [isChoosing, setIsChoosing] = useState(false);
  return (
    <>
      <LinkButton
        style={styles.switch}
        icon={Globe}
        label={`${t(`language.${next}`)} >`}
        onPress={() => setIsChoosing(true)}
      />
      <LanguageSelectActionsheet isOpen={isChoosing} onClose={() => setIsChoosing(false)} />
    </>
  );
}

// The switch is as high as the back button in the opposite corner.
const useStyles = designStyles({ switch: { position: "absolute", top: 32, right: 32, height: 32 } });
