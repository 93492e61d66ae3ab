// Fast Refresh only works if this import is the first one.
import "@expo/metro-runtime";

import { ExpoRoot } from "expo-router";
import { ctx } from "expo-router/_ctx";
import { renderRootComponent } from "expo-router/build/renderRootComponent";

/** The screens that a new user sees first. */
const first = ["./_layout.tsx", "./index.tsx", "./(auth)/login.tsx"];

/**
 * In a browser, each route is loaded when it is first shown, and React then waits for a moment. The first routes are
 * therefore loaded before anything is drawn.
 */
async function start() {
  const screens = await Promise.all(first.map((path) => ctx(path)));
  const loaded = new Map(first.map((path, i) => [path, screens[i]]));
  const context = Object.assign((path: string) => loaded.get(path) ?? ctx(path), ctx, { keys: () => ctx.keys() });
  renderRootComponent(() => <ExpoRoot context={context} />);
}

void start();
