import { Text, type TextStyle, View } from "react-native";

import bannerLight from "@/assets/swarm/banner-light.webp";
import banner from "@/assets/swarm/banner.webp";
import { colors } from "@/core/design/colors";
import { at, designStyles, bordered } from "@/core/design/designStyles";
import { LitImage } from "@/core/views/LitImage";
import { useTranslation } from "@/texts";

import { openWifiSettings } from "../openWifiSettings";

/** This style is for browsers, and React Native's types lack it. Android uses `textBreakStrategy` instead. */
const evenLines = { textWrap: "balance" } as TextStyle;
/** A non-breaking space, so that the link is never alone on a line. */
const GAP = "\u00a0";

export function TaskListBanner() {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <View style={styles.banner}>
      <LitImage style={styles.picture} of={{ picture: banner, light: bannerLight }} />
      <Text style={[styles.text, evenLines]} textBreakStrategy="balanced">
        {t("swarm.taskList.banner")}
        {GAP}
        <Text style={styles.link} role="link" onPress={openWifiSettings}>
          {t("swarm.common.goConnectWithArrow").replace(" ", GAP)}
        </Text>
      </Text>
    </View>
  );
}

const useStyles = designStyles({
  banner: {
    ...bordered,
    ...at(24, 94, 1232, 90),
    justifyContent: "center",
    paddingLeft: 134,
    paddingRight: 40,
    borderRadius: 12,
    overflow: "hidden",
  },
  picture: at(0, 0, 1232, 90),
  text: { fontSize: 18, lineHeight: 26, color: colors.text },
  link: { fontSize: 18, fontWeight: "500", color: colors.warm },
});
