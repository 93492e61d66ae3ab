import { useFlow } from "@/core/flow";
import { fieldsOf } from "@/core/fromOutside";
import { useConfirm } from "@/core/overlays/useConfirm";
import { askToReadPictures } from "@/platform/askToReadPictures";
import { pickPicture } from "@/platform/pickPicture";
import { robotNow } from "@/robot-link";
import { isRobotBusy } from "@/robot-link/linkEnd";
import { withSeparateLink } from "@/robot-link/withSeparateLink";
import { Refusal } from "@/robot-link/robotMessage";
import { type TextKey, useTranslation } from "@/texts";

import { requireFaceSuccess } from "./faces";
import { pictureErrorOf } from "./formRules";

/**
 * Uploads a picture from this device to the robot. `onUploaded` gets the picture's address there. `confirmDialog` shows
 * what went wrong.
 */
export function useFaceUpload(onUploaded: (address: string) => void) {
  const { t } = useTranslation();
  const { confirm, confirmDialog } = useConfirm();
  const tell = (title: TextKey, content: string) =>
    void confirm({ title: t(title), content, isNotice: true, confirmText: t("common.confirm") });

  const uploading = useFlow(async (step, picture: string) => {
    try {
      const { result } = await step(
        withSeparateLink(step, (robot) => requireFaceSuccess(robot.requestUploadImage(picture))),
      );
      const { url } = fieldsOf(result, "string");
      if (!url) throw new Refusal();
      onUploaded(url);
    } catch (error) {
      console.warn("[vip] picture not uploaded", error);
      const reason = error instanceof Refusal && error.message;
      tell("vip.vipModal.uploadFailed", reason || t("vip.vipModal.retryLater"));
    }
  });

  const picking = useFlow(async (step) => {
    // A large upload would slow down the Wi-Fi, and with it a stop.
    if (isRobotBusy()) return tell("vip.vipModal.uploadFailed", t("common.robotRunning"));
    if (!(await step(askToReadPictures()))) {
      return tell("vip.vipModal.permissionDenied", t("vip.vipModal.enablePermissionInSettings"));
    }
    const picture = await step(pickPicture());
    if (!picture) return;
    const pictureError = pictureErrorOf(picture);
    if (pictureError) return tell(pictureError.title, t(pictureError.content));
    if (!robotNow().isConnected) {
      return tell("vip.vipModal.networkError", t("vip.vipModal.notConnectedRetry"));
    }
    uploading.run(`data:${picture.type};base64,${picture.base64}`);
  });

  return {
    /**
     * Does nothing while a picture is being picked: the device cannot open two pickers, and the result of the first one
     * must not be lost.
     */
    pick: () => picking.isRunning || picking.run(),
    isUploading: uploading.isRunning,
    confirmDialog,
  };
}
