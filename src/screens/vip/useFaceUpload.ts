import { useFlow } from "@/core/flow";
import { fieldsOf } from "@/core/fromOutside";
import { useQuestion } from "@/core/overlays/useQuestion";
import { askToReadPictures } from "@/platform/askToReadPictures";
import { pickPicture } from "@/platform/pickPicture";
import { robotNow } from "@/robot-link";
import { mayMove } from "@/robot-link/linkEnd";
import { withSeparateLink } from "@/robot-link/withSeparateLink";
import { Refusal } from "@/screens/map/answers";
import { type TextKey, useTranslation } from "@/texts";

import { succeed } from "./faces";
import { pictureFaultOf } from "./formRules";

/** Brings a picture from this device to the robot; `onUploaded` gets its address there, and `question` says what went wrong. */
export function useFaceUpload(onUploaded: (address: string) => void) {
  const { t } = useTranslation();
  const { ask, question } = useQuestion();
  const tell = (title: TextKey, content: string) =>
    void ask({ title: t(title), content, isNotice: true, confirmText: t("common.confirm") });
  /** Megabytes on their way keep the Wi-Fi busy, which a robot's stop needs for itself. */
  function mustWait() {
    const isMoving = mayMove();
    if (isMoving) tell("vip.vipModal.uploadFailed", t("common.robotRunning"));
    return isMoving;
  }

  const uploading = useFlow(async (step, picture: string) => {
    try {
      const { result } = await step(withSeparateLink(step, (robot) => succeed(robot.requestUploadImage(picture))));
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
    if (mustWait()) return;
    if (!(await step(askToReadPictures()))) {
      return tell("vip.vipModal.permissionDenied", t("vip.vipModal.enablePermissionInSettings"));
    }
    const picture = await step(pickPicture());
    if (!picture) return;
    const fault = pictureFaultOf(picture);
    if (fault) return tell(fault.title, t(fault.content));
    if (!robotNow().isConnected) {
      return tell("vip.vipModal.networkError", t("vip.vipModal.notConnectedRetry"));
    }
    // It may have set off meanwhile.
    if (mustWait()) return;
    uploading.run(`data:${picture.type};base64,${picture.base64}`);
  });

  return {
    /** Once at a time: the device opens no second picker, and what the first one gives must not get lost. */
    pick: () => picking.isRunning || picking.run(),
    isUploading: uploading.isRunning,
    question,
  };
}
