import Share from "lucide-react-native/icons/share";
import Trash from "lucide-react-native/icons/trash-2";
import { useState } from "react";
import { ActivityIndicator, Text, View } from "react-native";

import { isBatteryLow } from "@/content/run/isBatteryLow";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { type Drawing, Icon } from "@/core/views/Icon";
import { Robot } from "@/core/views/icons/drawnIcons";
import { Touchable } from "@/core/views/Touchable";
import { useRobotStore } from "@/robot-link";
import { useTranslation } from "@/texts";

import { type GenerateRecord, isUnderWay } from "../records/GenerateRecord";
import { type Action, ActionDialogs } from "./ActionDialogs";

type ActionButtonsProps = {
  record?: GenerateRecord;
  /** So often the selection has moved by itself: then nobody has meant to press what now acts on another task. */
  moves: number;
  runLoading: boolean;
  isDeleting: boolean;
  onStartRobot: () => void;
  onRunOnDevice: (record: GenerateRecord) => void;
  onExport: (record: GenerateRecord, name: string) => void;
  onDelete: (record: GenerateRecord) => void;
};

const isStanding = () => {
  const { isConnected, robotStatus } = useRobotStore.getState().robot;
  return isConnected && robotStatus === "Walk";
};

/** What can be done with a task: each dialog, and what follows it, is about the one whose button was pressed. */
export function ActionButtons({ record, moves, runLoading, isDeleting, ...handlers }: ActionButtonsProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [action, setAction] = useState<Action>();
  const ask = (about: Action["about"]) => record && setAction({ about, record });
  const askToRun = () => ask(isBatteryLow() ? "battery" : isStanding() ? "run" : "posture");
  const canUse = !!record?.hasId && record.status === "done";
  const canDelete = !!record?.hasId && !isUnderWay(record) && !isDeleting;
  return (
    <>
      <View key={moves} style={styles.row}>
        <ActionButton
          icon={Robot}
          label={t(runLoading ? "imitate.sending" : "imitate.trialRun")}
          isWide
          isBusy={runLoading}
          disabled={!canUse || runLoading}
          onPress={askToRun}
        />
        <ActionButton
          icon={Share}
          label={t("imitate.exportToDanceLibrary")}
          isWide
          disabled={!canUse}
          onPress={() => ask("export")}
        />
        <ActionButton
          icon={Trash}
          label={t("common.delete")}
          isBusy={isDeleting}
          disabled={!canDelete}
          onPress={() => ask("delete")}
        />
      </View>
      <ActionDialogs action={action} isStanding={isStanding} onChange={setAction} {...handlers} />
    </>
  );
}

type ActionButtonProps = {
  icon: Drawing;
  label: string;
  isWide?: boolean;
  isBusy?: boolean;
  disabled: boolean;
  onPress: () => void;
};

function ActionButton({ icon, label, isWide = false, isBusy = false, disabled, onPress }: ActionButtonProps) {
  const styles = useStyles();
  return (
    <Touchable
      style={[styles.button, isWide ? styles.wide : styles.rest, disabled && styles.disabled]}
      hitSlop={12}
      disabled={disabled}
      aria-busy={isBusy}
      // Each takes a whole second to be seen.
      setsMoving
      onPress={onPress}
    >
      {isBusy ? <ActivityIndicator size="small" color={colors.text} /> : <Icon of={icon} size={24} />}
      <Text style={styles.label}>{label}</Text>
    </Touchable>
  );
}

const useStyles = designStyles({
  row: { flexDirection: "row", gap: 16, marginTop: 24 },
  button: {
    height: 80,
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "center",
    gap: 8,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: colors.edge,
    backgroundColor: colors.surface,
  },
  wide: { width: 320 },
  rest: { flex: 1 },
  disabled: { opacity: 0.4 },
  label: { fontSize: 22, lineHeight: 32, fontWeight: "500", color: colors.text },
});
