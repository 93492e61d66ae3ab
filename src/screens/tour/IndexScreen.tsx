import { router, useLocalSearchParams } from "expo-router";
import Images from "lucide-react-native/icons/images";
import Languages from "lucide-react-native/icons/languages";
import { useState } from "react";
import { Image, type ImageSourcePropType, Text, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";

import homeLight from "@/assets/tour/home-light.webp";
import setup from "@/assets/tour/setup.webp";
import start from "@/assets/tour/start.webp";
import { colors } from "@/core/design/colors";
import { at, designStyles, inRow } from "@/core/design/designStyles";
import { useProductLine } from "@/core/robotTypes";
import { IconButton } from "@/core/views/controls/IconButton";
import { Icon } from "@/core/views/Icon";
import { PlayIcon } from "@/core/views/icons/drawnIcons";
import { Screen } from "@/core/views/Screen";
import { Touchable } from "@/core/views/Touchable";
import { CornerStopSlider } from "@/robot-controls/stop/CornerStopSlider";
import { CustomStatusBar } from "@/robot-link/status/CustomStatusBar";
import { getImageLocales } from "@/screens/map/getImageLocales";
import { languageAfter, useHasLongWords, useLocaleStore, useTranslation } from "@/texts";

import { SelectRouteModal } from "./select-route/SelectRouteModal";

/** The start screen of guided tours. It opens only by its address, since no other screen links here. */
export function IndexScreen() {
  const styles = useStyles();
  const { t } = useTranslation();
  const { bottom, left, right } = useSafeAreaInsets();
  const { showBackButton } = useLocalSearchParams<{ showBackButton?: string }>();
  const [isSelecting, setIsSelecting] = useState(false);
  const backdrop = { picture: getImageLocales(t("tour.index.bgImage"), useProductLine()), light: homeLight };
  return (
    <Screen backdrop={backdrop} title={showBackButton === "yes" ? t("common.back") : undefined}>
      <View style={[styles.content, { bottom, left, right }]} pointerEvents="box-none">
        <View style={styles.bar}>
          <CustomStatusBar />
          <IconButton icon={Images} label={t("tour.photos.title")} onPress={() => router.push("/(tour)/photos")} />
          <LanguageToggle />
          <CornerStopSlider />
        </View>
        <View style={styles.buttons}>
          <HomeButton picture={setup} label={t("tour.index.setup")} onPress={() => router.push("/(tour)/config")} />
          <HomeButton picture={start} label={t("tour.index.quickStart")} isMain onPress={() => setIsSelecting(true)} />
        </View>
      </View>
      <SelectRouteModal isOpen={isSelecting} onCancel={() => setIsSelecting(false)} />
    </Screen>
  );
}

/** Switches to the next language. */
function LanguageToggle() {
  const { t } = useTranslation();
  const { locale, setLocale } = useLocaleStore();
  const change = () => setLocale(languageAfter(locale));
  return <IconButton icon={Languages} label={t("common.languageSwitch")} onPress={change} />;
}

type HomeButtonProps = { picture: ImageSourcePropType; label: string; isMain?: boolean; onPress: () => void };

function HomeButton({ picture, label, isMain = false, onPress }: HomeButtonProps) {
  const styles = useStyles();
  const hasLongWords = useHasLongWords();
  return (
    <Touchable style={[styles.button, isMain && styles.main]} hitSlop={12} onPress={onPress}>
      <Image style={styles.picture} source={picture} />
      <Text style={[styles.label, !hasLongWords && styles.chinese, isMain && styles.dark]}>{label}</Text>
      {isMain && <Icon of={PlayIcon} size={36} color={colors.background} />}
    </Touchable>
  );
}

const useStyles = designStyles({
  content: { position: "absolute", top: 0 },
  bar: { ...inRow, position: "absolute", right: 24, top: 24, height: 48, gap: 22 },
  buttons: {
    position: "absolute",
    left: 0,
    right: 0,
    bottom: 36,
    flexDirection: "row",
    justifyContent: "center",
    gap: 24,
  },
  button: {
    ...inRow,
    width: 296,
    height: 108,
    justifyContent: "flex-end",
    gap: 14,
    paddingRight: 28,
    borderRadius: 20,
  },
  main: { justifyContent: "center", paddingRight: 0 },
  picture: { ...at(0, 0, 296, 108), borderWidth: 1, borderRadius: 20, borderColor: "#F5F5F52E" },
  label: { fontSize: 34, lineHeight: 44, fontWeight: "700", letterSpacing: 0.5, color: colors.text },
  chinese: { fontSize: 30, letterSpacing: 0 },
  dark: { color: colors.background },
});
