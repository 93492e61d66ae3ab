import { useEffect, useState } from "react";

import { deviceStorage } from "@/platform/deviceStorage";

const KEY = "skip_imitate_notice";

/**
 * The dialog with the requirements for a video. "first": it has opened by itself, which the user can switch off.
 * "again": the user has opened it.
 */
export function useUploadNotice() {
  const [notice, setNotice] = useState<"first" | "again">();
  useEffect(() => {
    deviceStorage
      .getItem(KEY)
      .catch(() => null)
      .then((skip) => skip !== "true" && setNotice("first"));
  }, []);
  return {
    notice,
    show: () => setNotice("again"),
    close(isEnough: boolean) {
      setNotice(undefined);
      if (isEnough)
        deviceStorage.setItem(KEY, "true").catch((error) => console.warn("[imitate] the choice was not saved", error));
    },
  };
}
