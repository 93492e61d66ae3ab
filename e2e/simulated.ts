import type { Page } from "@playwright/test";

import { testUser } from "../simulator/cloud/accountRecords";
import { robotPorts } from "../simulator/fleet";

const CLOUD_PORT = 7100;
const ports = [...robotPorts.map(([port]) => port), CLOUD_PORT];

/** Redirects the app in this browser to the robot and the cloud at `address`, and gives it a microphone that beeps. */
export const browserArgs = (address: string) => [
  "--use-fake-ui-for-media-stream",
  "--use-fake-device-for-media-stream",
  `--host-resolver-rules=${ports.map((port) => `MAP localhost:${port} ${address}`).join()}`,
];

const storedUser = JSON.stringify({ state: { phonenumber: testUser.phonenumber }, version: 0 });
const storedLogin = JSON.stringify({ token: testUser.token });
/** Signs the test user in. It has to run in the page before the app starts. */
export const signInScript = `
  if (!localStorage.getItem("user-storage")) {
    localStorage.setItem("user-storage", ${JSON.stringify(storedUser)});
    sessionStorage.setItem("user-storage", ${JSON.stringify(storedLogin)});
  }`;
export const signIn = (page: Page) => page.addInitScript(signInScript);
