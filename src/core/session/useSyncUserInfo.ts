import { useEffect } from "react";

import { fieldsOf } from "@/core/fromOutside";
import { RequestError } from "@/core/http/request";
import { useUserStore } from "@/core/useUserStore";

import { getInfo } from "./getInfo";

/** Fetches the profile at the start and after a change of account. This also shows whether the login has expired. */
export function useSyncUserInfo() {
  const isLoaded = useUserStore((state) => state._hasHydrated);
  const token = useUserStore((state) => state.token);
  const phonenumber = useUserStore((state) => state.phonenumber);
  useEffect(() => {
    if (isLoaded) void syncUserInfo(token, phonenumber);
  }, [isLoaded, token, phonenumber]);
}

async function syncUserInfo(token: string | null, phonenumber: string | null) {
  const { userInfo: before, setUserInfo, setSessionExpired } = useUserStore.getState();
  if (!token || !phonenumber) return setUserInfo(null);

  /** Another user may have signed in since the request: then the reply is ignored. */
  const isLate = () => {
    const now = useUserStore.getState();
    return now.token !== token || now.phonenumber !== phonenumber;
  };
  /** Changes since the request, such as a new nickname, are newer than the reply. */
  const changed = () => {
    const { userInfo } = useUserStore.getState();
    return userInfo === before ? null : userInfo;
  };
  try {
    const { user } = await getInfo();
    if (!isLate()) setUserInfo({ ...(user ? fieldsOf(user, "string") : { phonenumber }), ...changed() });
  } catch (error) {
    if (isLate()) return;
    if (error instanceof RequestError && error.status === 401) setSessionExpired(true);
    else setUserInfo(changed());
  }
}
