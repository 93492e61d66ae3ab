import { router } from "expo-router";

import { useUserStore } from "@/core/useUserStore";

/** Forgets the user on this device and leads to sign-in, from where nothing leads back. */
export function leadToSignIn() {
  useUserStore.getState().clearUser();
  if (router.canDismiss()) router.dismissAll();
  router.replace("/(auth)/login");
}
