// Must come first.
import "@expo/metro-runtime";

import { ExpoRoot } from "expo-router";
import { ctx } from "expo-router/_ctx";
import { renderRootComponent } from "expo-router/build/renderRootComponent";

/** What a newcomer sees first. */
const first = ["./_layout.tsx", "./index.tsx", "./(auth)/login.tsx"];

/**
 * In a browser, routes load one by one when they are first shown, and React holds each back for a moment.
 * The first ones are here before anything is drawn.
 */
async function start() {
  const screens = await Promise.all(first.map((path) => ctx(path)));
  const loaded = new Map(first.map((path, i) => [path, screens[i]]));
  const context = Object.assign((path: string) => loaded.get(path) ?? ctx(path), ctx, { keys: () => ctx.keys() });
  renderRootComponent(() => <ExpoRoot context={context} />);
}

void start();
