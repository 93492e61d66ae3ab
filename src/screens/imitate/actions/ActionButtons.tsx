import Share from "lucide-react-native/icons/share";
import Trash from "lucide-react-native/icons/trash-2";
import { ActivityIndicator, Text, View, type ViewStyle } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles, bordered, inRow } from "@/core/design/designStyles";
import { type Drawing, Icon } from "@/core/views/Icon";
import { RobotIcon } from "@/core/views/icons/drawnIcons";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import { type GenerateRecord, isUnderWay } from "../records/GenerateRecord";
import type { useMotionActions } from "./useMotionActions";

type ActionButtonsProps = {
  record?: GenerateRecord;
  actions: ReturnType<typeof useMotionActions>;
};

export function ActionButtons({ record, actions }: ActionButtonsProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const done = record?.status === "done" ? record : undefined;
  return (
    <View style={styles.row}>
      <ActionButton
        style={styles.wide}
        icon={RobotIcon}
        label={t(actions.isRunning ? "imitate.sending" : "common.trialRun")}
        isBusy={actions.isRunning}
        onPress={done && (() => actions.run(done))}
      />
      <ActionButton
        style={styles.wide}
        icon={Share}
        label={t("imitate.exportToDanceLibrary")}
        onPress={done?.video ? () => actions.export(done) : undefined}
      />
      <ActionButton
        style={styles.rest}
        icon={Trash}
        iconSize={19}
        label={t("common.delete")}
        onPress={record && !isUnderWay(record) ? () => actions.delete(record) : undefined}
      />
    </View>
  );
}

type ActionButtonProps = {
  style: ViewStyle;
  icon: Drawing;
  iconSize?: number;
  label: string;
  isBusy?: boolean;
  /** Without this function, the button is disabled. */
  onPress?: () => void;
};

function ActionButton({ style, icon, iconSize = 24, label, isBusy = false, onPress }: ActionButtonProps) {
  const styles = useStyles();
  const isOff = isBusy || !onPress;
  return (
    <Touchable
      style={[styles.button, style, isOff && styles.off]}
      hitSlop={12}
      disabled={isOff}
      aria-busy={isBusy}
      onPress={onPress}
    >
      {isBusy ? <ActivityIndicator size="small" color={colors.text} /> : <Icon of={icon} size={iconSize} />}
      <Text style={styles.label}>{label}</Text>
    </Touchable>
  );
}

const useStyles = designStyles({
  row: { flexDirection: "row", gap: 16, marginTop: 24 },
  button: {
    ...bordered,
    ...inRow,
    height: 80,
    justifyContent: "center",
    gap: 8,
    borderRadius: 12,
    backgroundColor: colors.surface,
  },
  wide: { width: 320 },
  rest: { flex: 1 },
  off: { opacity: 0.4 },
  label: { fontSize: 22, lineHeight: 32, fontWeight: "500", color: colors.text },
});
