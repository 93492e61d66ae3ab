import { router } from "expo-router";

/** Goes back one screen, or to the home screen if a link or a reload has opened this one directly. */
export const goBack = () => (router.canGoBack() ? router.back() : router.replace("/(home)/home"));
