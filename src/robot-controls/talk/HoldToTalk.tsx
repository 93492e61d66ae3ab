import X from "lucide-react-native/icons/x";
import { useEffect } from "react";
import { Text, View } from "react-native";
import Animated, { FadeIn } from "react-native-reanimated";

import { colors } from "@/core/design/colors";
import { centered, designStyles } from "@/core/design/designStyles";
import { useDesignScale } from "@/core/design/useDesignScale";
import { PressGuard } from "@/core/overlays/PressGuard";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import { RecordButton } from "./RecordButton";
import { LevelBars } from "./LevelBars";
import { Shade } from "./Shade";
import { talk, useTalk } from "./talk";
import type { FloatingButton } from "./useFloatingPlace";

type HoldToTalkProps = Pick<FloatingButton, "openPlace" | "keepIn"> & { onClose: () => void };

/**
 * In design pixels: the width of the button with the level bars. The space for the bars is reserved from the start:
 * otherwise, the button would move under the finger when they appear.
 */
const WIDTH = 317;

/** The open talk button. It records while it is pressed. */
export function HoldToTalk({ openPlace, keepIn, onClose }: HoldToTalkProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { scaledWidth, scaledHeight, scaledFontSize } = useDesignScale();
  const isRecording = useTalk((state) => state.isRecording);
  const height = scaledWidth(100) + scaledHeight(8) + scaledFontSize(26);
  const place = keepIn(openPlace, { width: scaledWidth(WIDTH), height });
  useEffect(() => talk.handlePressOut, []);
  return (
    <Animated.View style={[styles.row, place]} entering={FadeIn.duration(200)}>
      <Shade style={styles.shade} />
      <PressGuard>
        {isRecording && <LevelBars />}
        <View style={styles.main}>
          <RecordButton isRecording={isRecording} />
          <Text style={styles.label}>{t(isRecording ? "common.voice.releaseToEnd" : "common.voice.holdToTalk")}</Text>
        </View>
        <Touchable style={styles.cross} aria-label={t("common.close")} hitSlop={8} onPress={onClose}>
          <Icon of={X} size={20} color={colors.body} />
        </Touchable>
      </PressGuard>
    </Animated.View>
  );
}

const useStyles = designStyles({
  row: {
    position: "absolute",
    zIndex: 20,
    flexDirection: "row",
    alignItems: "flex-start",
    // On Android, gestures go through a view that has no background at all.
    backgroundColor: `${colors.background}01`,
  },
  // The centre of the shade is that of the big button.
  shade: { position: "absolute", right: -248, top: -290 },
  main: { width: 120, alignItems: "center", gap: 8 },
  label: { fontSize: 16, lineHeight: 26, fontWeight: "500", color: colors.text },
  cross: {
    ...centered,
    square: 32,
    borderWidth: 1,
    borderRadius: 16,
    borderColor: colors.control,
    backgroundColor: colors.surface,
  },
});
