import { useState } from "react";

import { useFlow } from "@/core/flow";
import { fieldsOf } from "@/core/fromOutside";
import { askToReadPictures } from "@/platform/askToReadPictures";
import { pickPicture } from "@/platform/pickPicture";
import { useRobotStore } from "@/robot-link";
import { apart } from "@/robot-link/apart";
import { mayMove } from "@/robot-link/linkEnd";
import { Refusal } from "@/screens/map/answers";
import { useTranslation } from "@/texts";

import { succeed } from "./faces";
import { pictureFaultOf } from "./formRules";

/** Brings a picture from this device to the robot; `onUploaded` gets its address there, and `notice` says what went wrong. */
export function useFaceUpload(onUploaded: (address: string) => void) {
  const { t } = useTranslation();
  const [notice, setNotice] = useState<{ title: string; content: string }>();
  /** Megabytes on their way keep the Wi-Fi busy, which a robot's stop needs for itself. */
  function mustWait() {
    const isMoving = mayMove();
    if (isMoving) setNotice({ title: t("vip.vipModal.uploadFailed"), content: t("common.robotRunning") });
    return isMoving;
  }

  const uploading = useFlow(async (step, picture: string) => {
    try {
      const { result } = await step(apart(step, (robot) => succeed(robot.requestUploadImage(picture))));
      const { url } = fieldsOf(result, "string");
      if (!url) throw new Refusal();
      onUploaded(url);
    } catch (error) {
      console.warn("[vip] picture not uploaded", error);
      const reason = error instanceof Refusal && error.message;
      setNotice({ title: t("vip.vipModal.uploadFailed"), content: reason || t("vip.vipModal.retryLater") });
    }
  });

  const picking = useFlow(async (step) => {
    if (mustWait()) return;
    if (!(await step(askToReadPictures()))) {
      return setNotice({
        title: t("vip.vipModal.permissionDenied"),
        content: t("vip.vipModal.enablePermissionInSettings"),
      });
    }
    const picture = await step(pickPicture());
    if (!picture) return;
    const fault = pictureFaultOf(picture);
    if (fault) return setNotice({ title: t(fault.title), content: t(fault.content) });
    if (!useRobotStore.getState().robot.isConnected) {
      return setNotice({ title: t("vip.vipModal.networkError"), content: t("vip.vipModal.notConnectedRetry") });
    }
    // It may have set off meanwhile.
    if (mustWait()) return;
    uploading.run(`data:${picture.type};base64,${picture.base64}`);
  });

  return {
    /** Once at a time: the device opens no second picker, and what the first one gives must not get lost. */
    pick: () => picking.isRunning || picking.run(),
    isUploading: uploading.isRunning,
    notice,
    closeNotice: () => setNotice(undefined),
  };
}
