import { LinearGradient } from "expo-linear-gradient";
import Mic from "lucide-react-native/icons/mic";
import { StyleSheet, View } from "react-native";
import { Gesture, GestureDetector } from "react-native-gesture-handler";

import { colors, gradients } from "@/core/design/colors";
import { centered, designStyles } from "@/core/design/designStyles";
import { useAcceptsPresses } from "@/core/overlays/PressGuard";
import { Icon } from "@/core/views/Icon";
import { useTranslation } from "@/texts";

import { talk } from "./talk";

/** Records while it is pressed. It stays pressed until the finger is lifted, wherever the finger moves. */
export function RecordButton({ isRecording }: { isRecording: boolean }) {
  const styles = useStyles();
  const { t } = useTranslation();
  const acceptsPresses = useAcceptsPresses();
  const press = Gesture.Pan()
    .runOnJS(true)
    .minDistance(0)
    .enabled(acceptsPresses)
    .onBegin(() => void talk.handlePressIn())
    .onFinalize(talk.handlePressOut);
  return (
    <GestureDetector gesture={press}>
      <View
        style={[styles.button, !acceptsPresses && { pointerEvents: "none" }]}
        role="button"
        aria-label={t("common.voice.holdToTalk")}
        aria-pressed={isRecording}
      >
        {isRecording && <View style={styles.ring} />}
        <LinearGradient
          style={[StyleSheet.absoluteFill, styles.surface]}
          colors={isRecording ? ["#1FB593", "#12806A"] : gradients.main}
        />
        <Icon of={Mic} size={40} color={isRecording ? colors.text : colors.background} />
      </View>
    </GestureDetector>
  );
}

const useStyles = designStyles({
  button: { ...centered, square: 100 },
  surface: { borderRadius: 50 },
  ring: {
    position: "absolute",
    left: -5,
    top: -5,
    square: 110,
    borderWidth: 2,
    borderRadius: 55,
    borderColor: `${colors.go}66`,
  },
});
