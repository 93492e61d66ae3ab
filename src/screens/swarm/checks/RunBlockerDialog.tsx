import Hourglass from "lucide-react-native/icons/hourglass";
import PersonStanding from "lucide-react-native/icons/person-standing";
import type { ReactNode } from "react";
import { Text } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { Icon } from "@/core/views/Icon";
import { BatteryMark } from "@/core/views/marks/BatteryMark";
import { useHasLongWords, useTranslation } from "@/texts";

import { robotIdAt } from "../fleet/useLanDeviceStore";
import type { RunBlocker } from "./checkFleet";

type RunBlockerDialogProps = { blocker: RunBlocker; onClose: () => void; onRecheck: () => void };

const marks: Record<RunBlocker["kind"], ReactNode> = {
  posture: <Icon of={PersonStanding} size={30} color={colors.warm} />,
  // An example of a low battery, so that the mark is red. This is not the robot's real level.
  battery: <BatteryMark percent={18} size={32} />,
  running: <Icon of={Hourglass} size={26} color={colors.warm} />,
};

/** Names the robot that prevents the run. */
export function RunBlockerDialog({ blocker: { kind, ip }, onClose, onRecheck }: RunBlockerDialogProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const hasLongWords = useHasLongWords();
  const [before, after] = t(`swarm.executeDevice.${kind}DialogBody`, { deviceId: "\n" }).split("\n");
  return (
    <ConfirmDialog
      isOpen
      title={t(`swarm.executeDevice.${kind}DialogTitle`)}
      titleIcon={marks[kind]}
      width={hasLongWords ? 500 : 420}
      height={324}
      cancelTextColor={colors.body}
      confirmText={t("swarm.executeDevice.recheck")}
      confirmMoves
      onCancel={onClose}
      onConfirm={onRecheck}
    >
      <Text style={styles.subtitle}>{t(`swarm.executeDevice.${kind}DialogSubtitle`)}</Text>
      <Text style={styles.body}>
        {before}
        <Text style={styles.robot}>{robotIdAt(ip)}</Text>
        {after}
      </Text>
    </ConfirmDialog>
  );
}

const useStyles = designStyles({
  subtitle: {
    marginBottom: 8,
    fontSize: 20,
    lineHeight: 28,
    fontWeight: "500",
    textAlign: "center",
    color: colors.text,
  },
  body: { marginHorizontal: 8, fontSize: 20, lineHeight: 30, textAlign: "center", color: colors.body },
  robot: { fontSize: 20, fontWeight: "600", color: colors.text },
});
