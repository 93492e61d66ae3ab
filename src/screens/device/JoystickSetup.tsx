import { useIsFocused } from "expo-router";
import ChevronRight from "lucide-react-native/icons/chevron-right";
import CircleQuestionMark from "lucide-react-native/icons/circle-question-mark";
import { useEffect, useState } from "react";
import { Image, Text, View } from "react-native";

import gamepad from "@/assets/device/gamepad.webp";
import { colors } from "@/core/design/colors";
import { at, designStyles, inRow } from "@/core/design/designStyles";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { levels } from "@/core/overlays/levels";
import { useOnLeave } from "@/core/useOnLeave";
import { LinkButton } from "@/core/views/controls/LinkButton";
import { Lines } from "@/core/views/Lines";
import { LoadingImage } from "@/core/views/waiting/LoadingImage";
import { useRobotStore } from "@/robot-link";
import { useTranslation } from "@/texts";

import { HelpCenterModal } from "./HelpCenterModal";
import { openNextScreen } from "./openNextScreen";
import { SetupScreen } from "./SetupScreen";
import { SkipLink } from "./SkipLink";

const goOn = () => openNextScreen("/(home)/home");

/** Waits until the robot has found its gamepad. */
export function JoystickSetup() {
  const styles = useStyles();
  const { t } = useTranslation();
  const [isHelpShown, setIsHelpShown] = useState(false);
  useOnLeave(() => setIsHelpShown(false));
  const [isTimedOut, setIsTimedOut] = useState(false);
  const [retries, setRetries] = useState(0);

  const isFocused = useIsFocused();
  const isGamepadFound = useRobotStore(({ robot }) => robot.joystickConn === "ON");
  useEffect(() => {
    if (!isFocused) return;
    const giveUp = () => setIsTimedOut(true);
    const timer = isGamepadFound ? setTimeout(goOn, 1_000) : setTimeout(giveUp, 10_000);
    return () => {
      clearTimeout(timer);
      setIsTimedOut(false);
    };
  }, [isFocused, isGamepadFound, retries]);

  return (
    <SetupScreen title={t("device.joystick.title")}>
      <Image style={styles.picture} source={gamepad} resizeMode="contain" />
      <View style={styles.homeButton}>
        <Text style={styles.homeButtonText}>{t("device.joystick.homeButton")}</Text>
        <View style={styles.pointer} />
      </View>
      <View style={styles.steps}>
        <Lines style={styles.step}>{t("device.joystick.step1")}</Lines>
        <Lines style={styles.step}>{t("device.joystick.step2")}</Lines>
        <LinkButton
          style={styles.help}
          isLarge
          icon={CircleQuestionMark}
          endIcon={ChevronRight}
          color={colors.warm}
          label={t("device.joystick.connectFailed")}
          onPress={() => setIsHelpShown(true)}
        />
      </View>
      <View style={styles.footer}>
        <View style={styles.waiting}>
          <LoadingImage />
          <Text style={styles.waitingText}>{t("device.joystick.connecting")}</Text>
        </View>
        <SkipLink onPress={goOn} />
      </View>
      <HelpCenterModal isOpen={isHelpShown} onClose={() => setIsHelpShown(false)} />
      <ConfirmDialog
        isOpen={isTimedOut}
        level={levels.gamepad}
        content={t("device.joystick.connectTimeout")}
        isNotice
        confirmText={t("common.retry")}
        onConfirm={() => setRetries(retries + 1)}
        onCancel={() => setIsTimedOut(false)}
      />
    </SetupScreen>
  );
}

const useStyles = designStyles({
  picture: at(80, 220, 500, 290),
  homeButton: { ...at(230, 190, 200, 59), alignItems: "center", gap: 4 },
  homeButtonText: { fontSize: 18, lineHeight: 26, fontWeight: "500", color: colors.warm },
  pointer: { flex: 1, width: 2, backgroundColor: colors.warm },
  steps: { ...at(680, 160, 480, 410), justifyContent: "center", gap: 24 },
  step: { fontSize: 20, lineHeight: 32, color: colors.text },
  help: { alignSelf: "flex-start" },
  footer: { ...at(0, 624, 1280, 128), alignItems: "center", gap: 24 },
  waiting: { ...inRow, height: 72, gap: 16, paddingHorizontal: 48, borderRadius: 12, backgroundColor: "#F5F5F514" },
  waitingText: { fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
});
