import { useState } from "react";

import { pause, useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { useTranslation } from "@/texts";

import { requestDownload, requestInstall } from "../firmware/firmwareActions";
import { robotNow } from "../useRobotStore";

type Dialog = "status" | "network" | "download" | "install" | "blocked";

/** The dialogs of the status bar. Only one is open at a time, and one can lead to the next. */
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
      // The dialog stays open for a moment. Soon afterwards, the progress of the installation covers the app.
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
    /**
     * Closing the dialog does not end the robot's download. But the status dialog then no longer opens by itself, since
     * the user may be driving by that time.
     */
    closeDownload: () => {
      downloading.stop();
      setDialog("status");
    },
    install: () => installing.isRunning || installing.run(),
    closeInstall: () => installing.isRunning || setDialog("status"),
  };
}
