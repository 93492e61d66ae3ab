import { LinearGradient } from "expo-linear-gradient";
import Upload from "lucide-react-native/icons/upload";
import { StyleSheet, Text, View } from "react-native";

import { colors, gradients } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { BackButton } from "@/core/views/controls/BackButton";
import { type Drawing, Icon } from "@/core/views/Icon";
import { Robot } from "@/core/views/icons/drawnIcons";
import { Touchable } from "@/core/views/Touchable";
import { MovingStop } from "@/robot-controls/stop/MovingStop";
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
      <BackButton text={t("choreograph.header.title")} onPress={onBackPress} />
      <View style={styles.commands}>
        <MovingStop style={styles.stop} />
        <Command
          icon={Robot}
          label={t("choreograph.header.runOnDevice")}
          disabled={runDisabled}
          onPress={onRunOnDevice}
        />
        <Command
          icon={Upload}
          label={t(isSaving ? "choreograph.header.exporting" : "choreograph.header.export")}
          disabled={isSaving || exportDisabled}
          isMain
          onPress={onSave}
        />
      </View>
    </View>
  );
}

type CommandProps = { icon: Drawing; label: string; disabled: boolean; isMain?: boolean; onPress: () => void };

function Command({ icon, label, disabled, isMain = false, onPress }: CommandProps) {
  const styles = useStyles();
  const color = isMain ? colors.ground : colors.text;
  return (
    <Touchable style={[styles.command, disabled && styles.off]} hitSlop={12} disabled={disabled} onPress={onPress}>
      <LinearGradient
        style={[StyleSheet.absoluteFill, styles.surface, !isMain && styles.edge]}
        colors={isMain ? gradients.main : gradients.dialog}
      />
      <Icon of={icon} size={24} color={color} />
      <Text style={[styles.label, { color }]}>{label}</Text>
    </Touchable>
  );
}

const useStyles = designStyles({
  header: {
    height: 84,
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "space-between",
    paddingHorizontal: 24,
    paddingTop: 24,
    paddingBottom: 20,
  },
  commands: { flexDirection: "row", alignItems: "center", gap: 16 },
  // Higher than the commands beside it.
  stop: { marginVertical: -4 },
  command: { height: 40, flexDirection: "row", alignItems: "center", gap: 8, paddingHorizontal: 24 },
  surface: { borderRadius: 12 },
  edge: { borderWidth: 1, borderColor: colors.edge },
  label: { fontSize: 20, lineHeight: 28, fontWeight: "500" },
  off: { opacity: 0.5 },
});
