import Crosshair from "lucide-react-native/icons/crosshair";
import Gamepad2 from "lucide-react-native/icons/gamepad-2";
import Hand from "lucide-react-native/icons/hand";
import Lightbulb from "lucide-react-native/icons/lightbulb";
import Mic from "lucide-react-native/icons/mic";
import ScanEye from "lucide-react-native/icons/scan-eye";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { PressGuard } from "@/core/overlays/PressGuard";
import type { Drawing } from "@/core/views/Icon";
import { useTranslation } from "@/texts";

import { MenuRow } from "./MenuRow";
import { type MenuKey, type MenuState, shownKeyOf } from "./menuState";

type ConfigMenuProps = { menu: MenuState; onPress: (key: MenuKey) => void };

/** The menu with the settings of the robot and of its accessories. */
export function ConfigMenu({ menu, onPress }: ConfigMenuProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const row = (key: MenuKey, icon?: Drawing) => (
    <MenuRow
      label={t(`config.menu.${key}`)}
      icon={icon}
      isSelected={shownKeyOf(menu) === key}
      onPress={() => onPress(key)}
    />
  );
  return (
    <View style={styles.menu}>
      <Text style={styles.heading}>{t("config.robot")}</Text>
      <MenuRow
        label={t("config.menu.voice")}
        icon={Mic}
        isSelected={menu.entry === "voice"}
        isOpen={menu.isVoiceOpen}
        onPress={() => onPress("voice")}
      />
      {menu.isVoiceOpen && (
        <View style={styles.group}>
          <View style={styles.guide} />
          {row("configuration")}
          {row("knowledge")}
        </View>
      )}
      {/* These rows move when the group folds: a double tap must not select the one that is then under the finger. */}
      <PressGuard key={String(menu.isVoiceOpen)}>
        {row("vision", ScanEye)}
        {row("light", Lightbulb)}
        {row("calibration", Crosshair)}
        <Text style={[styles.heading, styles.secondHeading]}>{t("config.accessory")}</Text>
        {row("joystick", Gamepad2)}
        {row("cleverHand", Hand)}
      </PressGuard>
    </View>
  );
}

const useStyles = designStyles({
  menu: { position: "absolute", left: 24, top: 96, width: 290, gap: 4 },
  heading: { marginBottom: 4, paddingLeft: 20, fontSize: 16, lineHeight: 24, fontWeight: "500", color: colors.muted },
  secondHeading: { marginTop: 20 },
  group: { gap: 4 },
  guide: { position: "absolute", left: 31, top: 4, bottom: 4, width: 1, backgroundColor: colors.line },
});
