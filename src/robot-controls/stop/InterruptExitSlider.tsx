import { useState } from "react";
import { Text, View, type ViewStyle } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { toastApi } from "@/core/overlays/toastApi";
import { LoadingImage } from "@/core/views/waiting/LoadingImage";
import { useTranslation } from "@/texts";

import { SlideToConfirm } from "./SlideToConfirm";
import { SwipeArrowsIcon } from "./SwipeArrowsIcon";

type InterruptExitSliderProps = {
  style?: ViewStyle;
  /** Ends the run. If the promise rejects or resolves to false, the user is told that this has failed. */
  onExit: () => Promise<unknown>;
  onHold?: (isHeld: boolean) => void;
};

const size = { width: 330, height: 60, fontSize: 20 };

/** Ends what the robot is performing. Until the robot has answered, a spinner replaces the slider. */
export function InterruptExitSlider({ style, onExit, onHold }: InterruptExitSliderProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [isBusy, setIsBusy] = useState(false);
  async function exit() {
    setIsBusy(true);
    const isDone = (await onExit().catch(() => false)) !== false;
    if (isDone) toastApi.success(t("common.components.trialRunOverlay.interruptSuccess"));
    else toastApi.error(t("common.components.trialRunOverlay.interruptFailed"));
    setIsBusy(false);
  }

  if (isBusy) {
    return (
      <View style={[styles.busy, style]} role="status">
        <LoadingImage style={styles.spinner} duration={1000} />
        <Text style={styles.label}>{t("common.components.trialRunOverlay.interrupting")}</Text>
      </View>
    );
  }
  const label = t("common.components.trialRunOverlay.interruptExit");
  return (
    <SlideToConfirm size={size} style={style} label={label} onConfirm={exit} onHold={onHold}>
      <SwipeArrowsIcon width={24} color={colors.control} />
    </SlideToConfirm>
  );
}

const useStyles = designStyles({
  busy: { ...inRow, width: size.width, height: size.height, justifyContent: "center", gap: 8 },
  spinner: { square: 24 },
  label: { fontSize: 20, lineHeight: 28, color: colors.text },
});
