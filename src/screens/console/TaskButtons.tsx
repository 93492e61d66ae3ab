import Pointer from "lucide-react-native/icons/pointer";
import Power from "lucide-react-native/icons/power";
import PowerOff from "lucide-react-native/icons/power-off";
import { View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { MainButton } from "@/core/views/controls/MainButton";
import { QuietButton } from "@/core/views/controls/QuietButton";
import { useTranslation } from "@/texts";

import { useRoomForTalk } from "./useRoomForTalk";

type TaskButtonsProps = {
  /** Only a task that is switched on can be set off. */
  isOn: boolean;
  isPreparing: boolean;
  isRunning: boolean;
  isSwitching: boolean;
  disabled: boolean;
  onTrigger: () => void;
  onSwitch: () => void;
};

export function TaskButtons(props: TaskButtonsProps) {
  const { isOn, isPreparing, isRunning, isSwitching, disabled, onTrigger, onSwitch } = props;
  const styles = useStyles();
  const { t } = useTranslation();
  const Trigger = isRunning ? QuietButton : MainButton;
  return (
    <View style={[styles.row, useRoomForTalk()]}>
      {isOn && (
        <Trigger
          style={[styles.button, isRunning && styles.dimmed]}
          icon={Pointer}
          label={t(isRunning ? "console.task.running" : "console.task.trigger")}
          isBusy={isRunning || isPreparing}
          onPress={onTrigger}
        />
      )}
      <QuietButton
        style={styles.button}
        icon={isOn ? PowerOff : Power}
        color={isOn ? colors.stopText : undefined}
        label={t(`console.task.${isSwitching ? "processing" : isOn ? "closeTask" : "openTask"}`)}
        disabled={disabled || isSwitching || isRunning}
        onPress={onSwitch}
      />
    </View>
  );
}

const useStyles = designStyles({
  row: { flexDirection: "row", gap: 16, marginTop: 32 },
  button: { flex: 1, height: 80, paddingHorizontal: 0, borderRadius: 40 },
  dimmed: { opacity: 0.5 },
});
