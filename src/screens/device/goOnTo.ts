import { type Href, router } from "expo-router";

const hub = "/(home)/home";

/** On with the setup. It ends at the hub that is open already: with each robot joined, another one would lie over it. */
export const goOnTo = (next: Href) => (next === hub ? router.dismissTo(hub) : router.push(next));
