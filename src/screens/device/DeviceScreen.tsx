import { LinearGradient } from "expo-linear-gradient";
import { router } from "expo-router";
import BookOpen from "lucide-react-native/icons/book-open";
import Plus from "lucide-react-native/icons/plus";
import UserRound from "lucide-react-native/icons/user-round";
import { useState } from "react";
import { StyleSheet, Text, View } from "react-native";

import startLight from "@/assets/device/start-light.webp";
import start from "@/assets/device/start.webp";
import { colors, gradients } from "@/core/design/colors";
import { at, centered, designStyles, inRow } from "@/core/design/designStyles";
import { useFlow } from "@/core/flow";
import { linkTo } from "@/core/linkTo";
import { toastApi } from "@/core/overlays/toastApi";
import { useOnLeave } from "@/core/useOnLeave";
import { Pill } from "@/core/views/controls/Pill";
import { Icon } from "@/core/views/Icon";
import { Screen } from "@/core/views/Screen";
import { Touchable } from "@/core/views/Touchable";
import { useWebSocket } from "@/robot-link";
import { useTranslation } from "@/texts";

import { askForLocationPermission } from "./askForLocationPermission";
import { DeviceModal } from "./DeviceModal";
import { EnvironmentSwitch } from "./EnvironmentSwitch";

const backdrop = { picture: start, light: startLight };

/** The start screen for a user without a connected robot. */
export function DeviceScreen() {
  const styles = useStyles();
  const { t } = useTranslation();
  const { isConnected, disconnect } = useWebSocket();
  const [isChoosing, setIsChoosing] = useState(false);
  const goOn = useFlow(async (step) => {
    if (await step(askForLocationPermission())) router.push("/(device)/robotConnection");
    else toastApi.show(t("device.home.locationPermissionDenied"));
  });
  useOnLeave(goOn.stop);

  const addDevice = () => {
    if (isConnected && !disconnect()) return;
    setIsChoosing(true);
  };
  return (
    <Screen backdrop={backdrop}>
      <View style={styles.bar}>
        <Pill
          icon={BookOpen}
          label={t("common.rooms.tutorial")}
          hitSlop={12}
          onPress={() => router.push(linkTo("/(course)", { courseEntry: "device" }))}
        />
        <Pill
          icon={UserRound}
          label={t("device.home.profile")}
          hitSlop={12}
          onPress={() => router.push("/(profile)")}
        />
        <EnvironmentSwitch />
      </View>
      <Touchable style={styles.add} hitSlop={12} onPress={addDevice}>
        <LinearGradient style={[StyleSheet.absoluteFill, styles.surface]} colors={gradients.main} />
        <View style={styles.badge}>
          <Icon of={Plus} size={24} />
        </View>
        <Text style={styles.addLabel}>{t("device.home.addDevice")}</Text>
      </Touchable>
      {isChoosing && <DeviceModal onClose={() => setIsChoosing(false)} onConfirm={goOn.run} />}
    </Screen>
  );
}

const useStyles = designStyles({
  bar: { position: "absolute", right: 24, top: 24, flexDirection: "row", gap: 12 },
  add: { ...inRow, ...at(505, 684, 270, 80), justifyContent: "center", gap: 16, borderRadius: 40 },
  surface: { borderRadius: 40 },
  badge: { ...centered, square: 40, borderRadius: 20, backgroundColor: colors.background },
  addLabel: { fontSize: 22, lineHeight: 32, fontWeight: "600", color: colors.background },
});
