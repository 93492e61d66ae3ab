import { type Href, router } from "expo-router";

const hub = "/(home)/home";

/**
 * Opens the next screen of the setup. If that is the home screen, it goes back to the one that is already open:
 * otherwise each new robot would open another home screen.
 */
export const openNextScreen = (next: Href) => (next === hub ? router.dismissTo(hub) : router.push(next));
