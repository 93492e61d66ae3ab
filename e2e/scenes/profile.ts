import { testUser } from "../../simulator/cloud/accountRecords";
import { auth } from "../../src/texts/auth";
import { common } from "../../src/texts/common";
import { profile } from "../../src/texts/profile";
import { fill, type Scenes } from "./scene";

export const profileScenes: Scenes = {
  "profile-name": { route: "(profile)", steps: ({ press }) => press(/^Kim/) },
  "profile-name-wrong": {
    route: "(profile)",
    steps: async ({ page, press }) => {
      await press(/^Kim/);
      await fill(page, "Kim Lee");
    },
  },
  "profile-code": { route: "AccountSecurity", steps: ({ press }) => press(profile.accountSecurity.change) },
  "profile-code-help": {
    route: "AccountSecurity",
    steps: async ({ press }) => {
      await press(profile.accountSecurity.change);
      await press(auth.verifyHelp);
    },
  },
  "profile-new-number": {
    route: "AccountSecurity",
    steps: async ({ page, cloud, press }) => {
      await press(profile.accountSecurity.change);
      await page.waitForTimeout(1_000);
      await fill(page, cloud.accounts.latestCode(testUser.phonenumber)!);
      await press(common.submit);
    },
  },
  "profile-new-password": {
    route: "AccountSecurity",
    steps: async ({ page, cloud, press }) => {
      await press(profile.accountSecurity.resetPassword);
      await page.waitForTimeout(1_000);
      await fill(page, cloud.accounts.latestCode(testUser.phonenumber)!);
      await press(common.submit);
    },
  },
  "profile-log-out": {
    route: "AccountSecurity",
    prepare: ({ robot }) => robot.change({ robot_status: "Damped" }),
    steps: ({ press }) => press(profile.accountSecurity.logout),
  },
  "profile-language": { route: "setting", steps: ({ page }) => page.getByText(/^(Language|语言)/).click() },
  "profile-robots-other": { route: "DeviceManage", steps: ({ press }) => press(/^Pemko 014/) },
  "profile-robots-unbind": { route: "DeviceManage", steps: ({ press }) => press(profile.deviceManage.unbind) },
  "profile-robots-none": { route: "DeviceManage", prepare: ({ cloud }) => cloud.registry.robots.clear() },
  "profile-robots-failed": {
    route: "DeviceManage",
    prepare: ({ cloud }) => cloud.answer("GET /corvane/corvane/robots", { status: 500 }),
  },
};
