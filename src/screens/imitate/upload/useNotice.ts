import { useEffect, useState } from "react";

import { deviceStorage } from "@/platform/deviceStorage";

const KEY = "skip_imitate_notice";

/**
 * Shows the requirements. "first": they open by themselves, until the user does not want to see them again. "again":
 * the user has opened them.
 */
export function useNotice() {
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
