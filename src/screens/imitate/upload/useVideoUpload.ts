import { useState } from "react";

import { uploadVideo } from "@/content/cloud/videoToMotionApi";
import { useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { mediaLibrary } from "@/platform/mediaLibrary";
import { pickVideo, type PickedVideo } from "@/platform/pickVideo";
import { useTranslation } from "@/texts";

import { fileNameOf, videoErrorOf, withMp4 } from "./videoRules";

/** Lets the user choose, name and upload a video. `onDone` is called after the upload. */
export function useVideoUpload(robotType: string, onDone: () => void) {
  const { t } = useTranslation();
  const [picked, setPicked] = useState<PickedVideo>();

  const picking = useFlow(async (step) => {
    try {
      if (!(await step(mediaLibrary.askPermission("video")))) {
        return toastApi.error(t("imitate.albumPermissionDenied"));
      }
      const video = await step(pickVideo());
      if (!video) return;
      const error = videoErrorOf(video);
      if (error) return toastApi.error(t(error));
      setPicked({ ...video, name: withMp4(fileNameOf(video) || t("imitate.unknownVideo")) });
    } catch (error) {
      console.warn("[imitate] no video picked", error);
      toastApi.error(t("imitate.uploadFailed"));
    }
  });

  const uploading = useFlow(async (step, { address, type }: PickedVideo, name: string) => {
    try {
      await step(uploadVideo({ address, type, name: withMp4(name) }, robotType, name));
      onDone();
    } catch (error) {
      toastApi.error((error as Error).message || t("imitate.uploadFailed"));
    }
  });

  return {
    // A second press would lose the result of the picker that is already open.
    pick: () => picking.isRunning || picking.run(),
    picked,
    drop: () => setPicked(undefined),
    upload(name: string) {
      setPicked(undefined);
      if (picked) uploading.run(picked, name);
    },
    isUploading: uploading.isRunning,
  };
}
