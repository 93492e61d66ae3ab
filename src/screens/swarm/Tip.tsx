import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Touchable } from "@/core/views/Touchable";
import { type TextKey, useTranslation } from "@/texts";

import { openWifiSettings } from "./openWifiSettings";

/** A line about what a fleet needs, optionally with a link to the tablet's Wi-Fi settings. */
export function Tip({ text, leadsToWifi = false }: { text: TextKey; leadsToWifi?: boolean }) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <View style={styles.row}>
      <Text style={styles.text}>{t(text)}</Text>
      {leadsToWifi && (
        <Touchable role="link" hitSlop={12} onPress={openWifiSettings}>
          <Text style={styles.link}>{t("common.goConnect")}</Text>
        </Touchable>
      )}
    </View>
  );
}

const useStyles = designStyles({
  row: { flexDirection: "row", gap: 8 },
  text: { flexShrink: 1, fontSize: 18, lineHeight: 26, color: colors.body },
  link: { fontSize: 18, lineHeight: 26, fontWeight: "500", color: colors.warm },
});
