import Share from "lucide-react-native/icons/share";
import Trash from "lucide-react-native/icons/trash-2";
import { useEffect, useState } from "react";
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
  /** Told when a question about the task opens and when it closes. */
  onAsk: (isAsked: boolean) => void;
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
export function ActionButtons({ record, moves, runLoading, isDeleting, onAsk, ...handlers }: ActionButtonsProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const isSeen = useIsSeen(moves);
  const [action, setAction] = useState<Action>();
  const change = (next?: Action) => {
    setAction(next);
    onAsk(!!next);
  };
  const ask = (about: Action["about"]) => record && change({ about, record });
  const askToRun = () => ask(isBatteryLow() ? "battery" : isStanding() ? "run" : "posture");
  const canUse = !!record?.hasId && record.status === "done";
  const canDelete = !!record?.hasId && !isUnderWay(record) && !isDeleting;
  return (
    <>
      <View style={[styles.row, !isSeen && styles.untouchable]}>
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
          disabled={!canUse || !record.video}
          onPress={() => ask("export")}
        />
        <ActionButton
          icon={Trash}
          iconSize={19}
          label={t("common.delete")}
          isBusy={isDeleting}
          disabled={!canDelete}
          onPress={() => ask("delete")}
        />
      </View>
      <ActionDialogs action={action} isStanding={isStanding} onChange={change} {...handlers} />
    </>
  );
}

const SEEING_MS = 1_000;

/** Whether the user has had time to see where the selection has moved. */
function useIsSeen(moves: number) {
  const [seen, setSeen] = useState<number>();
  useEffect(() => {
    const timer = setTimeout(() => setSeen(moves), SEEING_MS);
    return () => clearTimeout(timer);
  }, [moves]);
  return seen === moves;
}

type ActionButtonProps = {
  icon: Drawing;
  iconSize?: number;
  label: string;
  isWide?: boolean;
  isBusy?: boolean;
  disabled: boolean;
  onPress: () => void;
};

function ActionButton({ icon, iconSize = 24, label, isWide, isBusy, disabled, onPress }: ActionButtonProps) {
  const styles = useStyles();
  return (
    <Touchable
      style={[styles.button, isWide ? styles.wide : styles.rest, disabled && styles.disabled]}
      hitSlop={12}
      disabled={disabled}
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
  untouchable: { pointerEvents: "none" },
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
