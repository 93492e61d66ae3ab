import { router, useSegments } from "expo-router";
import { Image, Text, View } from "react-native";

import sleepingPemko from "@/assets/robot-link/asleep-pemko.webp";
import sleepingZefra from "@/assets/robot-link/asleep-zefra.webp";
import { colors } from "@/core/design/colors";
import { at, designStyles } from "@/core/design/designStyles";
import { levels } from "@/core/overlays/levels";
import { Overlay } from "@/core/overlays/Overlay";
import { useProductLine } from "@/core/robotTypes";
import { MainButton } from "@/core/views/controls/MainButton";
import { BusyDots } from "@/core/views/waiting/BusyDots";
import { useTranslation } from "@/texts";

import { useInstallationCover } from "../firmware/useInstallationCover";
import { useRobotStore } from "../useRobotStore";
import { useWebSocket } from "../useWebSocket";
import { hidesLostLink } from "./hidesLostLink";
import { useLostLink } from "./useLostLink";

const pictures = { zefra: sleepingZefra, pemko: sleepingPemko };

/** Covers the app while the link is lost. If the link does not come back, a button leads to the device screen. */
export function RobotConnectOverlay() {
  const styles = useStyles();
  const { t } = useTranslation();
  const { disconnect } = useWebSocket();
  const secondsLeft = useLostLink();
  const route = useSegments().join("/");
  const isRefused = useRobotStore(({ robot }) => robot.reconnectRequiresManualConnect);
  const isInstalling = useInstallationCover();
  const isLost = secondsLeft !== undefined;
  const picture = pictures[useProductLine()];

  const goConnect = () => {
    if (disconnect()) router.dismissTo("/(device)");
  };
  const hint = secondsLeft ? "reconnectHint" : "timeoutHint";
  const isOpen = isLost && !isInstalling && !hidesLostLink(route, isRefused);
  // The stop slider of the screen below can still be used. It is covered only if another robot has answered
  // (`isRefused`), since no stop can reach the lost robot then.
  return (
    <Overlay isOpen={isOpen} level={levels.lostLink} isDimmed={false} isFull={isRefused}>
      <View style={styles.background}>
        <Image style={styles.picture} source={picture} resizeMode="contain" />
        <Text style={styles.title} numberOfLines={1} adjustsFontSizeToFit minimumFontScale={0.75}>
          {t("common.disconnect.title")}
        </Text>
        <View style={styles.tip}>
          <Text style={styles.tipLabel}>{t("common.disconnect.hint")}</Text>
          <Text style={styles.tipText}>{t(`common.disconnect.${hint}`)}</Text>
        </View>
        {secondsLeft ? (
          <View style={styles.counting}>
            <BusyDots style={styles.dots} />
            <Text style={styles.seconds}>{t("common.disconnect.reconnecting", { seconds: secondsLeft })}</Text>
          </View>
        ) : (
          <MainButton style={styles.connect} label={t("common.disconnect.goConnect")} onPress={goConnect} />
        )}
      </View>
    </Overlay>
  );
}

const useStyles = designStyles({
  background: { ...at(0, 0, 1280, 800), backgroundColor: colors.background },
  picture: at(131, 185, 1018, 446),
  title: {
    ...at(543, 198, 468, 58),
    fontSize: 40,
    lineHeight: 58,
    fontWeight: "700",
    textAlign: "center",
    color: colors.text,
  },
  // The stop slider of the remote is to the right, and ends above the text.
  tip: { ...at(635, 334, 362, 112), gap: 28 },
  tipLabel: { fontSize: 16, lineHeight: 24, color: colors.muted },
  tipText: { fontSize: 20, lineHeight: 28, color: colors.text },
  counting: { ...at(635, 469, 362, 80), gap: 8 },
  dots: { width: 60, height: 30, transform: [{ scale: 0.7 }], transformOrigin: "left bottom" },
  seconds: { fontSize: 22, lineHeight: 32, color: colors.warm },
  connect: { ...at(635, 469, 190, 60), paddingHorizontal: 0 },
});
