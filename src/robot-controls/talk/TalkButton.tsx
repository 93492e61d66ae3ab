import { LinearGradient } from "expo-linear-gradient";
import AudioLines from "lucide-react-native/icons/audio-lines";
import { useEffect, useState } from "react";
import { StyleSheet, View } from "react-native";
import { GestureDetector } from "react-native-gesture-handler";

import { colors, gradients } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { useIsCovered } from "@/core/overlays/covered";
import { useLingering } from "@/core/overlays/useLingering";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { onAppLeft } from "@/platform/onAppLeft";
import { useTranslation } from "@/texts";

import { HoldToTalk } from "./HoldToTalk";
import { talk, useTalk } from "./talk";
import { type Floating, SMALL } from "./useFloatingPlace";

/** Left alone for so long, it is small again. */
const IDLE_MS = 60_000;
/** A second tap on its cross is over by then. */
const CLOSING_MS = 350;

/** Small until it is pressed; then it can be held to talk. Nobody is recorded once it is covered, left or gone. */
export function TalkButton({ place, openPlace, keepIn, drag, isDragging }: Floating) {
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

  const { isThere } = useLingering<boolean>(isOpen ? { isThere: true } : {}, CLOSING_MS);
  return (
    <>
      {!isOpen && (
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
      )}
      {isThere && <HoldToTalk openPlace={openPlace} keepIn={keepIn} isOpen={isOpen} onClose={() => setIsOpen(false)} />}
    </>
  );
}

const useStyles = designStyles({
  place: { position: "absolute", zIndex: 20 },
  button: {
    square: SMALL,
    alignItems: "center",
    justifyContent: "center",
    borderWidth: 1,
    borderRadius: SMALL / 2,
    borderColor: colors.pressed,
  },
  surface: { borderRadius: SMALL / 2 - 1 },
});
