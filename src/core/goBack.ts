import { router } from "expo-router";

/**
 * Goes back one screen. If a link or a reload has opened the current screen directly, the home screen opens instead.
 */
export const goBack = () => (router.canGoBack() ? router.back() : router.replace("/(home)/home"));
