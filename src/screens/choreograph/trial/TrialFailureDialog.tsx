import { router } from "expo-router";
import { useEffect } from "react";

import { linkTo } from "@/core/linkTo";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { useTranslation } from "@/texts";

import { showTrialFailure, useTrial } from "./tryChoreography";

export function TrialFailureDialog() {
  const { t } = useTranslation();
  const failure = useTrial((state) => state.failure);
  // Hides a failure that was reported after the previous editor was closed.
  useEffect(() => showTrialFailure(), []);
  return (
    <ConfirmDialog
      isOpen={!!failure}
      title={t("choreograph.trial.sendFailedTitle")}
      content={failure?.text}
      confirmText={t(failure?.isConnectionMissing ? "common.goConnect" : "choreograph.trial.ok")}
      onCancel={() => showTrialFailure()}
      onConfirm={() => {
        showTrialFailure();
        // With `returns`, the user comes back to the editor once the robot is connected.
        if (failure?.isConnectionMissing) router.push(linkTo("/(device)/robotConnection", { returns: "1" }));
      }}
    />
  );
}
