import Upload from "lucide-react-native/icons/upload";
import { View } from "react-native";

import { designStyles, inRow } from "@/core/design/designStyles";
import { BackButton } from "@/core/views/controls/BackButton";
import { MainButton } from "@/core/views/controls/MainButton";
import { QuietButton } from "@/core/views/controls/QuietButton";
import { RobotIcon } from "@/core/views/icons/drawnIcons";
import { CornerStopSlider } from "@/robot-controls/stop/CornerStopSlider";
import { useTranslation } from "@/texts";

type ChoreographHeaderProps = {
  onBackPress: () => void;
  onRunOnDevice: () => void;
  onSave: () => void;
  isSaving: boolean;
  exportDisabled: boolean;
  runDisabled: boolean;
};

export function ChoreographHeader(props: ChoreographHeaderProps) {
  const { onBackPress, onRunOnDevice, onSave, isSaving, exportDisabled, runDisabled } = props;
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <View style={styles.header}>
      <BackButton text={t("common.rooms.choreography")} onPress={onBackPress} />
      <View style={styles.commands}>
        <QuietButton
          style={styles.command}
          icon={RobotIcon}
          label={t("common.trialRun")}
          hitSlop={12}
          disabled={runDisabled}
          onPress={onRunOnDevice}
        />
        <MainButton
          style={styles.command}
          icon={Upload}
          label={t(isSaving ? "choreograph.header.exporting" : "common.exportWork")}
          hitSlop={12}
          disabled={isSaving || exportDisabled}
          onPress={onSave}
        />
        <CornerStopSlider style={styles.stop} />
      </View>
    </View>
  );
}

const useStyles = designStyles({
  header: {
    ...inRow,
    height: 84,
    justifyContent: "space-between",
    paddingHorizontal: 24,
    paddingTop: 24,
    paddingBottom: 20,
  },
  commands: { ...inRow, gap: 16 },
  // With this margin, the row keeps the height of the buttons, although the stop slider is taller.
  stop: { marginVertical: -4 },
  command: { height: 40, gap: 8, paddingHorizontal: 24, borderRadius: 12 },
});
