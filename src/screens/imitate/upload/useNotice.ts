import { useEffect, useState } from "react";

import { deviceStorage } from "@/platform/deviceStorage";

const KEY = "skip_imitate_notice";

/** The requirements open by themselves, "first", until the user has had enough of that; then "again" when asked for. */
export function useNotice() {
  const [notice, setNotice] = useState<"first" | "again">();
  useEffect(() => {
    let isCurrent = true;
    deviceStorage
      .getItem(KEY)
      .catch(() => null)
      .then((skip) => isCurrent && skip !== "true" && setNotice("first"));
    return () => void (isCurrent = false);
  }, []);
  return {
    notice,
    show: () => setNotice("again"),
    close(isEnough: boolean) {
      setNotice(undefined);
      if (isEnough) deviceStorage.setItem(KEY, "true").catch((error) => console.warn("[imitate] not kept", error));
    },
  };
}
