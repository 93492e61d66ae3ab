import Globe from "lucide-react-native/icons/globe";
import { useState } from "react";

import { designStyles } from "@/core/design/designStyles";
import { LinkButton } from "@/core/views/controls/LinkButton";
import { LanguageSelectActionsheet } from "@/core/views/LanguageSelectActionsheet";
import { languageAfter, useLocaleStore, useTranslation } from "@/texts";

/** Shows the next language by its own name, so that users who can't read the current one find it. */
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

// As high as the back button at the other end.
const useStyles = designStyles({ switch: { position: "absolute", top: 32, right: 32, height: 32 } });
