import { useFlow } from "@/core/flow";
import { fieldsOf } from "@/core/fromOutside";
import { request, RequestError } from "@/core/http/request";
import { type UserInfo, useUserStore } from "@/core/useUserStore";
import { useWhile } from "@/core/useWhile";

/**
 * Fetches the profile at the start and after a change of account. The reply also shows whether the login has expired.
 */
export function useSyncUserInfo() {
  const { _hasHydrated, token, phonenumber } = useUserStore();
  const syncing = useFlow(async (step) => {
    const { setUserInfo, setSessionExpired } = useUserStore.getState();
    if (!token || !phonenumber) return setUserInfo(null);
    try {
      const { data } = await step(request.get<{ data: { user?: UserInfo } }>("/api/v1/users/me", { silent: true }));
      setUserInfo(data.user ? fieldsOf(data.user, "string") : { phonenumber });
    } catch (error) {
      if (error instanceof RequestError && error.status === 401) setSessionExpired(true);
      else setUserInfo(null);
    }
  });
  useWhile(_hasHydrated, syncing, `${token} ${phonenumber}`);
}
