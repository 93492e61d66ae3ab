import { router, useSegments } from "expo-router";
import { useEffect } from "react";

import { useUserStore } from "@/core/useUserStore";

/** The start itself leads to sign-in. */
const openToAll = ["", "+not-found", "(auth)"];

/**
 * Without a login there is only sign-in, from where nothing leads back: after `clearUser`, and whichever page was
 * opened by its address.
 */
export function useSignInFirst() {
  const isSignedOut = useUserStore(({ _hasHydrated, token }) => _hasHydrated && !token);
  const [group = ""]: string[] = useSegments();
  const isBarred = isSignedOut && !openToAll.includes(group);
  useEffect(() => {
    if (!isBarred) return;
    if (router.canDismiss()) router.dismissAll();
    router.replace("/(auth)/login");
  }, [isBarred]);
}
