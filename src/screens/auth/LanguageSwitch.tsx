import Globe from "lucide-react-native/icons/globe";
import { useState } from "react";
import { Text } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { LanguageSelectActionsheet } from "@/core/views/LanguageSelectActionsheet";
import { Touchable } from "@/core/views/Touchable";
import { useLocaleStore, useTranslation } from "@/texts";

/** Names the other language, so that whoever cannot read this one finds it. */
export function LanguageSwitch() {
  const styles = useStyles();
  const { t } = useTranslation();
  const other = useLocaleStore(({ locale }) => (locale === "zh" ? "en" : "zh"));
  const [isChoosing, setIsChoosing] = useState(false);
  return (
    <>
      <Touchable style={styles.row} hitSlop={12} onPress={() => setIsChoosing(true)}>
        <Icon of={Globe} size={20} />
        <Text style={styles.name}>{t(`language.${other}`)} &gt;</Text>
      </Touchable>
      <LanguageSelectActionsheet isOpen={isChoosing} onClose={() => setIsChoosing(false)} />
    </>
  );
}

const useStyles = designStyles({
  // As high as the way back at the other end.
  row: { position: "absolute", top: 32, right: 32, height: 32, flexDirection: "row", alignItems: "center", gap: 8 },
  name: { fontSize: 16, lineHeight: 24, fontWeight: "500", color: colors.text },
});
