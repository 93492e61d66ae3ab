import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { DialogCard } from "@/core/overlays/DialogCard";
import { DialogFooter } from "@/core/overlays/DialogFooter";
import { useTranslation } from "@/texts";

import { StatusMark } from "../StatusMark";

export type CheckStage = "posture" | "battery" | "done";

type DetectingProps = { isOpen: boolean; stage: CheckStage; onCancelExecution: () => void };

export function SwarmExecuteDetectingDialog({ isOpen, stage, onCancelExecution }: DetectingProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <DialogCard isOpen={isOpen} title={t("swarm.executeDevice.detectingTitle")} width={420} minHeight={252}>
      <View style={styles.lines}>
        <CheckLine label={t("swarm.executeDevice.postureLine")} isDone={stage !== "posture"} />
        {stage !== "posture" && <CheckLine label={t("swarm.executeDevice.batteryLine")} isDone={stage === "done"} />}
      </View>
      <DialogFooter
        buttons={[{ label: t("swarm.executeDevice.cancelExecution"), color: colors.body, onPress: onCancelExecution }]}
      />
    </DialogCard>
  );
}

function CheckLine({ label, isDone }: { label: string; isDone: boolean }) {
  const styles = useStyles();
  return (
    <View style={styles.line}>
      <Text style={styles.label}>{label}</Text>
      <StatusMark status={isDone ? "done" : "busy"} />
    </View>
  );
}

const useStyles = designStyles({
  lines: { flexGrow: 1, justifyContent: "center", gap: 12, minHeight: 116, paddingHorizontal: 40 },
  line: { ...inRow, height: 32, justifyContent: "space-between" },
  label: { fontSize: 20, lineHeight: 28, color: colors.text },
});
