import { router } from "expo-router";

/** One screen back, or to the hub when a link or a reload has opened this one alone. */
export const goBack = () => (router.canGoBack() ? router.back() : router.replace("/(home)/home"));
