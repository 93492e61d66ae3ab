import Animated, { FadeIn, FadeOut } from "react-native-reanimated";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { toastApi } from "@/core/overlays/toastApi";
import { useVoiceQuickEntryStore } from "@/core/useVoiceQuickEntryStore";
import { useTranslation } from "@/texts";

import { PanelCard } from "../parts/PanelCard";
import { SwitchRow } from "../parts/SwitchRow";
import type { VoiceSwitches } from "./useVoiceSwitches";

/** Whether the robot listens, and what comes with that. */
export function DialogueCard({ enabled, command }: VoiceSwitches) {
  const styles = useStyles();
  const { t } = useTranslation();
  const quickEntry = useVoiceQuickEntryStore();
  /** What goes with the robot's voice may still be pressed while it fades away. */
  const ifOn = (change: (value: boolean) => void) => (value: boolean) =>
    enabled.value ? change(value) : toastApi.warning(t("config.voice.notConfigurable"));
  return (
    <PanelCard>
      <SwitchRow
        style={styles.first}
        title={t("config.voice.robotVoice")}
        description={t("config.voice.robotVoiceDesc")}
        {...enabled}
      />
      {enabled.value && (
        <Animated.View style={styles.indented} entering={FadeIn.duration(200)} exiting={FadeOut.duration(200)}>
          <SwitchRow
            style={styles.row}
            title={t("config.voice.continuousCommand")}
            description={t("config.voice.continuousCommandDesc")}
            {...command}
            onValueChange={ifOn(command.onValueChange)}
          />
          <SwitchRow
            style={styles.row}
            title={t("common.voice.quickEntry")}
            description={t("config.voice.quickEntryDesc")}
            value={quickEntry.enabled}
            onValueChange={ifOn(quickEntry.setEnabled)}
          />
        </Animated.View>
      )}
    </PanelCard>
  );
}

const useStyles = designStyles({
  first: { paddingVertical: 22 },
  indented: { marginLeft: 48, marginRight: 24 },
  row: { borderTopWidth: 1, borderColor: colors.control, paddingHorizontal: 0, paddingVertical: 20 },
});
