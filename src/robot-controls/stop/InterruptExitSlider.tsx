import { Text, View, type ViewStyle } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { LoadingImage } from "@/core/views/waiting/LoadingImage";
import { robotApi } from "@/robot-link";
import { useTranslation } from "@/texts";

import { dropRoute, dropTask } from "../run/dropTask";
import { isDone } from "./isDone";
import { SlideToConfirm } from "./SlideToConfirm";
import { holdStill } from "./stops";
import { SwipeArrowsIcon } from "./SwipeArrowsIcon";

type InterruptExitSliderProps = {
  label: string;
  /** Its place on the screen. */
  style?: ViewStyle;
  /** Instead of interrupting the connected robot; it rejects when that has failed. */
  onRequest?: () => Promise<unknown>;
  /** Never when the slider is gone by then: what it was to end has ended by itself. */
  onSuccess?: () => void;
  loadingLabel?: string;
  successToast?: string;
  errorToast?: string;
  /** A finger has taken the knob, or let it go. */
  onHold?: (isHeld: boolean) => void;
};

const size = { width: 330, height: 60, fontSize: 20 };

function interruptRobot() {
  const interrupting = isDone(robotApi.requestInterruptActionJoystick());
  // Not after the answer: the slider may be gone by then, and the robot at its next step.
  dropTask();
  dropRoute();
  return interrupting;
}

/** Interrupts what the robot is doing. While that takes, it shows so and cannot be used again. */
export function InterruptExitSlider({
  label,
  style,
  onRequest,
  onSuccess,
  loadingLabel,
  successToast,
  errorToast,
  onHold,
}: InterruptExitSliderProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  async function interrupt() {
    const request = onRequest?.().then(
      () => true,
      () => false,
    );
    const isInterrupted = await (request ?? interruptRobot());
    if (isInterrupted) toastApi.success(successToast ?? t("common.components.trialRunOverlay.interruptSuccess"));
    else toastApi.error(errorToast ?? t("common.components.trialRunOverlay.interruptFailed"));
    return isInterrupted;
  }
  const exit = useFlow(async (step) => {
    // Other robots' end is no reason to hold back what this one is told, such as the next step of its route.
    if (!onRequest) step.atEnd(holdStill());
    if (await step(interrupt())) onSuccess?.();
  });

  if (exit.isRunning) {
    return (
      <View style={[styles.busy, style]} role="status">
        <LoadingImage style={styles.spinner} duration={1000} />
        <Text style={styles.label}>{loadingLabel ?? t("common.components.trialRunOverlay.interrupting")}</Text>
      </View>
    );
  }
  return (
    <SlideToConfirm size={size} style={style} label={label} onConfirm={exit.run} onHold={onHold}>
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
