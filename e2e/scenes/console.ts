import { common } from "../../src/texts/common";
import { consoleTexts as texts } from "../../src/texts/console";
import { type App, pemko, remoteButton, type Scene, type Scenes } from "./scene";

const { dance } = texts;
const library = (steps: Scene["steps"], prepare?: Scene["prepare"]): Scene => ({ route: "(console)", steps, prepare });
const own = (source: string, steps: Scene["steps"], prepare?: Scene["prepare"]): Scene => ({
  ...library(steps, prepare),
  route: `(console)?source=${source}`,
});
const rest = async () => {};

/** Gives the first works very long names, and adds many others. */
function nameAtLength({ cloud }: App) {
  const names = [
    "Open the balcony curtains in the morning, then say hello to everyone",
    "早上拉开阳台的窗帘并挂好绑带，然后向所有人问好，再转一圈",
    "100% #1 & “Encore”?! 🎉",
  ];
  const works = [...cloud.content.works].filter(({ kind }) => kind === "choreography");
  names.forEach((displayName, i) => Object.assign(works[i]!, { displayName }));
  for (let i = 1; i < 30; i++) cloud.content.works.add({ ...works[0]!, name: `Copy-${i}`, displayName: `Copy ${i}` });
}

export const consoleScenes: Scenes = {
  "console-task": library(({ page }) => page.getByRole("tab").last().click()),
  "console-task-loading": library(
    ({ page }) => page.getByRole("tab").last().click(),
    ({ robot }) => robot.answer("request_workflow_state", undefined),
  ),
  "console-pemko": pemko(library(rest)),
  "console-remote": library(({ press }) => press(remoteButton)),
  "console-playing": own("choreography&id=Summer-Party", async ({ page, press }) => {
    await press(common.dance.playPreview);
    await page.getByText("0:05", { exact: true }).waitFor();
  }),
  "console-no-video": own("manual_teach", rest),
  "console-long-names": own("choreography", rest, nameAtLength),
  "console-empty": own("choreography", rest, ({ cloud }) => cloud.content.works.clear()),
  "console-loading": library(rest, ({ robot }) => robot.answer("request_get_dance_list", undefined)),
  "console-failed": library(rest, ({ robot }) => robot.answer("request_get_dance_list", { result: "fail" })),
  "console-run": library(({ press }) => press(dance.runOnDevice)),
  "console-low-battery": library(
    ({ press }) => press(dance.runOnDevice),
    ({ robot }) => robot.change({ battery: "12" }),
  ),
  "console-hard": library(async ({ press, page }) => {
    await press(/^(Street Groove|街头律动)$/);
    await press(dance.runOnDevice);
    await page.getByRole("checkbox").click();
  }),
};
