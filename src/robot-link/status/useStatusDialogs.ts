import { useState } from "react";

import { pause, useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { useTranslation } from "@/texts";

import { requestDownload, requestInstall } from "../firmware/firmwareActions";
import { robotNow } from "../useRobotStore";

type Dialog = "status" | "network" | "download" | "install" | "blocked";

/** Which of the status bar's dialogs is open, and the steps between them. */
export function useStatusDialogs() {
  const { t } = useTranslation();
  const [dialog, setDialog] = useState<Dialog>();
  const [blockedMessage, setBlockedMessage] = useState("");

  const downloading = useFlow(async (step) => {
    if (!(await step(requestDownload()))) return;
    await step(pause(5_000));
    setDialog("status");
  });

  const installing = useFlow(async (step) => {
    const { ok, blockedMessage } = await step(requestInstall());
    if (blockedMessage) {
      setBlockedMessage(blockedMessage);
      setDialog("blocked");
    } else if (ok) {
      // The robot's installation covers the app from then on.
      await step(pause(3_000));
      setDialog(undefined);
    }
  });

  return {
    dialog,
    blockedMessage,
    isDownloading: downloading.isRunning,
    isInstalling: installing.isRunning,
    open: setDialog,
    close: () => setDialog(undefined),
    openNetwork: () => {
      const { isConnected } = robotNow();
      setDialog(isConnected ? "network" : undefined);
      if (!isConnected) toastApi.error(t("common.components.customStatusBar.connectRobotFirst"));
    },
    download: () => downloading.isRunning || downloading.run(),
    /** A request that was sent goes on, but no longer leads anywhere: by its end the user may be driving. */
    closeDownload: () => {
      downloading.stop();
      setDialog("status");
    },
    install: () => installing.isRunning || installing.run(),
    closeInstall: () => installing.isRunning || setDialog("status"),
  };
}
