import { creation as texts } from "../../src/texts/creation";
import { pemko, type Scene, type Scenes } from "./scene";

const hub = (steps?: Scene["steps"], prepare?: Scene["prepare"]): Scene => ({ route: "(creation)", steps, prepare });
const rest = async () => {};
const actions = /^(Actions|操作)/;

export const creationScenes: Scenes = {
  "creation-pemko": pemko(hub(rest)),
  "creation-tasks": hub(async ({ page }) => {
    await page.getByRole("tab").nth(1).click();
    await page.getByRole("button", { name: actions }).nth(1).click();
  }),
  "creation-ask": hub(async ({ page }) => {
    await page.getByRole("tab").nth(1).click();
    await page.getByRole("button", { name: actions }).nth(1).click();
    await page.getByRole("menuitem").nth(2).click();
    await page.getByRole("switch").click();
  }),
  "creation-imitations": hub(({ page }) => page.getByRole("tab").nth(3).click()),
  "creation-teachings": hub(async ({ page }) => {
    await page.getByRole("tab").nth(4).click();
    await page.getByRole("button", { name: actions }).first().click();
  }),
  "creation-preview": hub(({ page }) =>
    page
      .getByRole("button", { name: /^(Preview|播放预览) / })
      .first()
      .click(),
  ),
  "creation-delete": hub(async ({ page }) => {
    await page.getByRole("button", { name: actions }).first().click();
    await page.getByRole("menuitem").last().click();
  }),
  "creation-empty": hub(rest, ({ cloud }) => cloud.content.works.clear()),
  "creation-loading": hub(rest, ({ cloud }) => cloud.answer("GET /content/api/v1/mimic-dance/list", undefined)),
  "creation-failed": hub(rest, ({ cloud }) =>
    cloud.answer("GET /content/api/v1/mimic-dance/list", { status: 500, body: {} }),
  ),
  "creation-long": hub(
    async ({ page }) => {
      await page.getByText("Copy 1", { exact: true }).waitFor();
      await page.mouse.wheel(0, 700);
    },
    ({ cloud }) => {
      const works = [...cloud.content.works].filter(({ kind }) => kind === "choreography");
      works[1]!.displayName = "Open the balcony curtains in the morning, then say hello 👋 to everyone";
      for (let i = 1; i < 40; i++)
        cloud.content.works.add({ ...works[0]!, name: `Copy-${i}`, displayName: `Copy ${i}` });
    },
  ),
  "creation-soon": hub(({ press }) => press(texts.moreFeatures)),
};
