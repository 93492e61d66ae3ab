import { useState } from "react";
import { Text, View, type ViewStyle } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { toastApi } from "@/core/overlays/toastApi";
import { LoadingImage } from "@/core/views/waiting/LoadingImage";
import { robotApi } from "@/robot-link";
import { useTranslation } from "@/texts";

import { isDone } from "./isDone";
import { SlideToConfirm } from "./SlideToConfirm";
import { SwipeArrowsIcon } from "./SwipeArrowsIcon";

type InterruptExitSliderProps = {
  label: string;
  /** Its place on the screen. */
  style?: ViewStyle;
  /** Instead of interrupting the connected robot; it rejects when that has failed. */
  onRequest?: () => Promise<unknown>;
  onSuccess?: () => void;
  loadingLabel?: string;
  successToast?: string;
  errorToast?: string;
};

const size = { width: 330, height: 60, fontSize: 20 };

/** Interrupts what the robot is doing. While that takes, it shows so and cannot be used again. */
export function InterruptExitSlider({
  label,
  style,
  onRequest,
  onSuccess,
  loadingLabel,
  successToast,
  errorToast,
}: InterruptExitSliderProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [isBusy, setIsBusy] = useState(false);

  async function interrupt() {
    setIsBusy(true);
    const request = onRequest?.().then(
      () => true,
      () => false,
    );
    if (await (request ?? isDone(robotApi.requestInterruptActionJoystick()))) {
      toastApi.success(successToast ?? t("common.components.trialRunOverlay.interruptSuccess"));
      onSuccess?.();
    } else {
      toastApi.error(errorToast ?? t("common.components.trialRunOverlay.interruptFailed"));
    }
    setIsBusy(false);
  }

  if (isBusy) {
    return (
      <View style={[styles.busy, style]} role="status">
        <LoadingImage style={styles.spinner} duration={1000} />
        <Text style={styles.label}>{loadingLabel ?? t("common.components.trialRunOverlay.interrupting")}</Text>
      </View>
    );
  }
  return (
    <SlideToConfirm size={size} style={style} label={label} onConfirm={interrupt}>
      <SwipeArrowsIcon width={24} color={colors.control} />
    </SlideToConfirm>
  );
}

const useStyles = designStyles({
  busy: {
    width: size.width,
    height: size.height,
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "center",
    gap: 8,
  },
  spinner: { square: 24 },
  label: { fontSize: 20, lineHeight: 28, color: colors.text },
});
