import { useFlow } from "@/core/flow";
import { fieldsOf } from "@/core/fromOutside";
import { RequestError } from "@/core/http/request";
import { useUserStore } from "@/core/useUserStore";
import { useWhile } from "@/core/useWhile";

import { getInfo } from "./getInfo";

/** Fetches the profile at the start and after a change of account. This also shows whether the login has expired. */
export function useSyncUserInfo() {
  const { _hasHydrated, token, phonenumber } = useUserStore();
  const syncing = useFlow(async (step) => {
    const { setUserInfo, setSessionExpired } = useUserStore.getState();
    if (!token || !phonenumber) return setUserInfo(null);
    try {
      const { user } = await step(getInfo());
      setUserInfo(user ? fieldsOf(user, "string") : { phonenumber });
    } catch (error) {
      if (error instanceof RequestError && error.status === 401) setSessionExpired(true);
      else setUserInfo(null);
    }
  });
  useWhile(_hasHydrated, syncing, `${token} ${phonenumber}`);
}
