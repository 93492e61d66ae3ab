import { pemko, remote, type Scenes } from "./scene";

export const consoleScenes: Scenes = {
  "console-task": { route: "(console)", steps: ({ page }) => page.getByRole("tab").last().click() },
  "console-pemko": pemko({ route: "(console)", steps: async () => {} }),
  "console-remote": { route: "(console)", steps: ({ press }) => press(remote) },
};
