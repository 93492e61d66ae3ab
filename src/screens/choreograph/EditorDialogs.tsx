import { router } from "expo-router";
import { Text } from "react-native";

import { LowBatteryDialog } from "@/content/run/LowBatteryDialog";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { linkTo } from "@/core/linkTo";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { useIsWordy, useTranslation } from "@/texts";

import { tellTrialFailure, useTrial } from "./trial/tryChoreography";

export type EditorQuestion = "leave" | "run" | "battery" | "storage";

type EditorDialogsProps = {
  question?: EditorQuestion;
  onClose: () => void;
  onLeave: () => void;
  onRun: () => void;
};

/** What the editor asks before it is left and before the robot moves, and why a trial has failed. */
export function EditorDialogs({ question, onClose, onLeave, onRun }: EditorDialogsProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const isWordy = useIsWordy();
  const failure = useTrial((state) => state.failure);
  const then = (answer: () => void) => () => {
    onClose();
    answer();
  };
  return (
    <>
      <ConfirmDialog
        isOpen={question === "leave"}
        width={isWordy ? 450 : 380}
        height={isWordy ? 310 : 280}
        title={t("choreograph.leaveConfirm.title")}
        content={t("choreograph.leaveConfirm.message")}
        cancelText={t("choreograph.leaveConfirm.stay")}
        confirmText={t("choreograph.leaveConfirm.leave")}
        cancelsOnBack
        onCancel={onClose}
        onConfirm={then(onLeave)}
      />
      <ConfirmDialog
        isOpen={question === "run"}
        width={isWordy ? 440 : 380}
        height={310}
        title={t("choreograph.runConfirm.title")}
        content={t("choreograph.runConfirm.content")}
        confirmText={t("choreograph.runConfirm.confirm")}
        confirmMoves
        onCancel={onClose}
        onConfirm={then(onRun)}
      />
      <LowBatteryDialog isOpen={question === "battery"} onClose={onClose} />
      <ConfirmDialog
        isOpen={question === "storage"}
        title={t("choreograph.permission.storageTitle")}
        content={t("choreograph.permission.storageMessage")}
        showCancel={false}
        confirmText={t("choreograph.permission.ok")}
        onConfirm={onClose}
      />
      <ConfirmDialog
        isOpen={!!failure}
        title={t("choreograph.trial.sendFailedTitle")}
        confirmText={t(failure?.isConnectionMissing ? "choreograph.trial.goConnect" : "choreograph.trial.ok")}
        onCancel={() => tellTrialFailure()}
        onConfirm={() => {
          tellTrialFailure();
          // Once the robot has joined, the user is back at the work.
          if (failure?.isConnectionMissing) router.push(linkTo("/(device)/robotConnection", { returns: "1" }));
        }}
      >
        <Text style={styles.reason}>{failure?.text}</Text>
      </ConfirmDialog>
    </>
  );
}

const useStyles = designStyles({
  reason: { fontSize: 20, lineHeight: 28, textAlign: "center", color: colors.body },
});
