import { useEffect, useState } from "react";

import { deviceStorage } from "@/platform/deviceStorage";

const KEY = "skip_imitate_notice";

/**
 * The dialog with the requirements for a video. "automatic": the dialog has opened by itself, and the user can switch
 * this off. "requested": the user has opened the dialog.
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
