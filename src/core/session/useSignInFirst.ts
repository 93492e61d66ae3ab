import { router, useSegments } from "expo-router";
import { useEffect } from "react";

import { useUserStore } from "@/core/useUserStore";

/** Groups of routes that need no login. The start page leads to sign-in by itself. */
const openToAll = ["", "+not-found", "(auth)"];

/**
 * Without a login, every page leads to sign-in, and nothing leads back. This also applies after `clearUser`, and to
 * pages that were opened by their address.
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
