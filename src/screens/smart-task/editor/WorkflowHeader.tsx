import Pencil from "lucide-react-native/icons/pencil";
import Play from "lucide-react-native/icons/play";
import Upload from "lucide-react-native/icons/upload";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { useDesignScale } from "@/core/design/useDesignScale";
import { BackButton } from "@/core/views/controls/BackButton";
import { MainButton } from "@/core/views/controls/MainButton";
import { Pill } from "@/core/views/controls/Pill";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { EmergencyStopSlider } from "@/robot-controls/stop/EmergencyStopSlider";
import { CornerStopSlider } from "@/robot-controls/stop/CornerStopSlider";
import { useTranslation } from "@/texts";

type WorkflowHeaderProps = {
  name: string;
  isReadOnly: boolean;
  /** True while the robot may move. The stop slider then replaces the buttons. */
  isRunning: boolean;
  onBack: () => void;
  onRename: () => void;
  onRun: () => void;
  onExport: () => void;
};

export function WorkflowHeader(props: WorkflowHeaderProps) {
  const { name, isReadOnly, isRunning, onBack, onRename, onRun, onExport } = props;
  const styles = useStyles();
  const { scaledWidth } = useDesignScale();
  const { t } = useTranslation();
  const canEdit = !isReadOnly && !isRunning;
  return (
    <View style={styles.header}>
      <BackButton text={t("common.rooms.smartTask")} onPress={onBack} />
      <View style={styles.divider} />
      <Touchable style={styles.rename} disabled={!canEdit} hitSlop={12} onPress={onRename}>
        <Text style={styles.name} numberOfLines={1}>
          {name}
        </Text>
        {canEdit && <Icon of={Pencil} size={24} color={colors.muted} />}
      </Touchable>
      <View style={styles.gap} />
      {isRunning && <EmergencyStopSlider size={{ width: 240, height: 50, fontSize: 18 }} />}
      {canEdit && (
        <View style={styles.buttons}>
          <Pill style={styles.button} onPress={onRun}>
            <Play size={scaledWidth(18)} color={colors.go} fill={colors.go} />
            <Text style={styles.label}>{t("common.trialRun")}</Text>
          </Pill>
          <MainButton style={styles.button} icon={Upload} label={t("smartTask.header.exportTask")} onPress={onExport} />
          <CornerStopSlider style={styles.stop} />
        </View>
      )}
    </View>
  );
}

const useStyles = designStyles({
  header: { ...inRow, height: 88, paddingHorizontal: 24, borderBottomWidth: 1, borderColor: colors.control },
  divider: { width: 1, height: 24, marginHorizontal: 20, backgroundColor: colors.line },
  rename: { ...inRow, flexShrink: 1, gap: 10 },
  name: { flexShrink: 1, fontSize: 22, lineHeight: 32, fontWeight: "600", color: colors.text },
  gap: { flex: 1, minWidth: 24 },
  buttons: { ...inRow, gap: 16 },
  // With this margin, the row keeps the height of the buttons, although the stop slider is taller.
  stop: { marginVertical: -4 },
  button: { height: 40, gap: 8, paddingHorizontal: 20 },
  label: { fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
});
