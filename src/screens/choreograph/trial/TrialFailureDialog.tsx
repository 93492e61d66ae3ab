import { router } from "expo-router";
import { useEffect } from "react";

import { linkTo } from "@/core/linkTo";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { useTranslation } from "@/texts";

import { showTrialFailures, tellTrialFailure, useTrial } from "./tryChoreography";

/** Why a trial has failed, for as long as the editor is there. */
export function TrialFailureDialog() {
  const { t } = useTranslation();
  const failure = useTrial((state) => state.failure);
  useEffect(showTrialFailures, []);
  return (
    <ConfirmDialog
      isOpen={!!failure}
      title={t("choreograph.trial.sendFailedTitle")}
      content={failure?.text}
      confirmText={t(failure?.isConnectionMissing ? "common.goConnect" : "choreograph.trial.ok")}
      onCancel={() => tellTrialFailure()}
      onConfirm={() => {
        tellTrialFailure();
        // Once the robot has joined, the user is back at the work.
        if (failure?.isConnectionMissing) router.push(linkTo("/(device)/robotConnection", { returns: "1" }));
      }}
    />
  );
}
