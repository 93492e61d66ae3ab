import type { Page } from "@playwright/test";

import type { App, Scenes } from "./scene";

const route = "ManualTeach";
const start = /^(Start Teaching|开始示教)$/;
const record = /^(Record|记录)$/;
const finish = /^(Finish|完成示教)$/;
const confirm = /^(Confirm|确定)$/;

export async function slideTrack(page: Page, seconds: number) {
  const from = { x: 900, y: 500 };
  await page.mouse.move(from.x, from.y);
  await page.mouse.down();
  // The first pixels only start the gesture.
  for (let i = 0; i <= 20; i++) await page.mouse.move(from.x - 12 - (seconds * 66 * i) / 20, from.y);
  await page.waitForTimeout(100);
  await page.mouse.up();
  await page.waitForTimeout(400);
}

async function teach({ page, press }: App) {
  await press(start);
  for (const seconds of [1, 1]) {
    await page.getByRole("button", { name: record }).waitFor();
    await page.waitForTimeout(500);
    await slideTrack(page, seconds);
    await press(record);
  }
}
/** Waits until the toast at the top has closed. */
const quiet = ({ page }: App) => page.waitForTimeout(3_000);
async function end(app: App) {
  await teach(app);
  await app.press(finish);
  await app.press(confirm);
  await quiet(app);
}

export const teachScenes: Scenes = {
  "teach-recording": {
    route,
    async steps(app) {
      await teach(app);
      await quiet(app);
    },
  },
  "teach-finished": { route, steps: end },
  "teach-name": {
    route,
    async steps(app) {
      await end(app);
      await app.press(/^(Export|导出作品)$/);
    },
  },
  "teach-finish": {
    route,
    async steps(app) {
      await teach(app);
      await app.press(finish);
    },
  },
  "teach-leave": {
    route,
    async steps(app) {
      await teach(app);
      await app.press(/^(Motion Teaching|手动示教)$/);
    },
  },
};
