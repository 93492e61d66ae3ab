import type { Page } from "@playwright/test";

import { testUser } from "../simulator/cloud/accountRecords";

/** The ports of the robot's services and of the cloud. */
const ports = [5000, 8080, 9191, 3923, 8090, 8091, 7100];

/** Redirects the app in this browser to the robot and the cloud at `address`, and gives it a microphone that beeps. */
export const browserArgs = (address: string) => [
  "--use-fake-ui-for-media-stream",
  "--use-fake-device-for-media-stream",
  `--host-resolver-rules=${ports.map((port) => `MAP localhost:${port} ${address}`).join()}`,
];

/** Starts the app with the test user signed in. */
export const signIn = (page: Page) =>
  page.addInitScript(({ token, phonenumber }) => {
    if (localStorage.getItem("user-storage")) return;
    localStorage.setItem("user-storage", JSON.stringify({ state: { phonenumber }, version: 0 }));
    sessionStorage.setItem("user-storage", JSON.stringify({ token }));
  }, testUser);
