import { type Href, router } from "expo-router";

const home = "/(home)/home";

/**
 * Opens the next screen of the setup. If a home screen is already open below, the app returns to it: otherwise, each
 * new robot would open another home screen.
 */
export const openNextScreen = (next: Href) => (next === home ? router.dismissTo(home) : router.push(next));
