import { useEffect, useState } from "react";

import { deviceStorage } from "@/platform/deviceStorage";

const KEY = "skip_imitate_notice";

/**
 * The dialog with the requirements for a video. "automatic": the dialog has opened with the screen, which the user can
 * switch off. "requested": the user has opened it.
 */
export function useUploadNotice() {
  const [notice, setNotice] = useState<"automatic" | "requested">();
  useEffect(() => {
    deviceStorage
      .getItem(KEY)
      .catch(() => null)
      .then((skip) => skip !== "true" && setNotice("automatic"));
  }, []);
  return {
    notice,
    show: () => setNotice("requested"),
    close(dontRemind: boolean) {
      setNotice(undefined);
      if (dontRemind)
        deviceStorage.setItem(KEY, "true").catch((error) => console.warn("[imitate] the choice was not saved", error));
    },
  };
}
