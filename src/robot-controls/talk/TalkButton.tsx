import { LinearGradient } from "expo-linear-gradient";
import AudioLines from "lucide-react-native/icons/audio-lines";
import { useEffect, useState } from "react";
import { StyleSheet, View } from "react-native";
import { GestureDetector } from "react-native-gesture-handler";

import { colors, gradients } from "@/core/design/colors";
import { centered, designStyles } from "@/core/design/designStyles";
import { useIsCovered } from "@/core/overlays/covered";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { onAppLeft } from "@/platform/onAppLeft";
import { useTranslation } from "@/texts";

import { HoldToTalk } from "./HoldToTalk";
import { talk, useTalk } from "./talk";
import { type FloatingButton, BUTTON_SIZE } from "./useFloatingPlace";

/** In milliseconds. If the button is not used for this long, it becomes small again. */
const IDLE_MS = 60_000;

/**
 * A small button. A press opens the large one, which records while it is pressed. Recording ends when the button is
 * covered or removed, or when the user leaves the app.
 */
export function TalkButton({ place, openPlace, keepIn, drag, isDragging }: FloatingButton) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [isOpen, setIsOpen] = useState(false);
  const isRecording = useTalk((state) => state.isRecording);

  useEffect(() => {
    if (!isOpen || isRecording) return;
    const timer = setTimeout(() => setIsOpen(false), IDLE_MS);
    return () => clearTimeout(timer);
  }, [isOpen, isRecording]);
  const isCovered = useIsCovered();
  useEffect(() => {
    if (isCovered) talk.handlePressOut();
  }, [isCovered]);
  useEffect(() => onAppLeft(talk.handlePressOut), []);

  if (isOpen) return <HoldToTalk openPlace={openPlace} keepIn={keepIn} onClose={() => setIsOpen(false)} />;
  return (
    <GestureDetector gesture={drag}>
      <View style={[styles.place, place]}>
        <Touchable
          style={styles.button}
          aria-label={t("common.voice.quickEntry")}
          onPress={() => !isDragging && setIsOpen(true)}
        >
          <LinearGradient style={[StyleSheet.absoluteFill, styles.surface]} colors={gradients.card} />
          <Icon of={AudioLines} size={28} />
        </Touchable>
      </View>
    </GestureDetector>
  );
}

const useStyles = designStyles({
  place: { position: "absolute", zIndex: 20 },
  button: {
    ...centered,
    square: BUTTON_SIZE,
    borderWidth: 1,
    borderRadius: BUTTON_SIZE / 2,
    borderColor: colors.pressed,
  },
  surface: { borderRadius: BUTTON_SIZE / 2 - 1 },
});
