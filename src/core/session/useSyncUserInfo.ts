import { useEffect } from "react";

import { fieldsOf } from "@/core/fromOutside";
import { RequestError } from "@/core/http/request";
import { useUserStore } from "@/core/useUserStore";

import { getInfo } from "./getInfo";

/** Fetches the profile at the start and after a change of account; that also shows whether the login still counts. */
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

  /** A late reply says nothing about whoever has signed in meanwhile. */
  const isLate = () => {
    const now = useUserStore.getState();
    return now.token !== token || now.phonenumber !== phonenumber;
  };
  /** What was chosen meanwhile, such as another name, is newer than any reply. */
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
