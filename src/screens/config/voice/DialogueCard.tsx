import Animated, { FadeIn, FadeOut } from "react-native-reanimated";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { toastApi } from "@/core/overlays/toastApi";
import { useVoiceQuickEntryStore } from "@/core/useVoiceQuickEntryStore";
import { useTranslation } from "@/texts";

import { PanelCard } from "../parts/PanelCard";
import { SwitchRow } from "../parts/SwitchRow";
import type { VoiceSwitches } from "./useVoiceSwitches";

/** Turns the robot's voice interaction on and off, with the settings that depend on it. */
export function DialogueCard({ enabled, command }: VoiceSwitches) {
  const styles = useStyles();
  const { t } = useTranslation();
  const quickEntry = useVoiceQuickEntryStore();
  /** The dependent settings can still be pressed while they fade out. */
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
