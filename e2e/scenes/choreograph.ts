import type { App, Scenes } from "./scene";

const route = "(creation)/choreograph";
const party = `${route}?danceName=Summer-Party`;
const tab = ({ page }: App, name: RegExp) => page.getByRole("tab", { name }).click();
const loaded = ({ page }: App) => page.getByText(/^(Work loaded onto the timeline|作品已载入轨道)$/).waitFor();
const mayImport = /^(Import|导入)/;

async function openImport(app: App) {
  await tab(app, /^(My Audio|我的音频)$/);
  await app.press(mayImport);
}

export const choreographScenes: Scenes = {
  "choreograph-work": {
    route: party,
    async steps(app) {
      await loaded(app);
      // Selects the second clip.
      await app.page.mouse.click(1240, 744);
      await app.page.mouse.move(1200, 620);
      await app.page.mouse.down();
      await app.page.mouse.move(950, 620, { steps: 5 });
      await app.page.waitForTimeout(200);
      await app.page.mouse.up();
    },
  },
  "choreograph-playing": {
    route: party,
    async steps(app) {
      await loaded(app);
      await app.press(/^(Material library|素材库)$/);
      await app.page.mouse.click(800, 668);
      await app.press(/^(Preview|播放预览)$/);
      await app.page.waitForTimeout(2_500);
    },
  },
  "choreograph-mine": { route, steps: (app) => tab(app, /^(Mine|我的作品)$/) },
  "choreograph-import": {
    route: party,
    async steps(app) {
      await openImport(app);
      await app.page.getByRole("checkbox", { name: "Summer Lights.mp3" }).click();
      await app.page.getByRole("checkbox", { name: /Drum Break/ }).click();
    },
  },
  "choreograph-audio": {
    route,
    async steps(app) {
      await openImport(app);
      await app.page.getByRole("checkbox").first().click();
      await app.page.getByRole("checkbox").nth(2).click();
      await app.press(/^(Import selected|导入选中)$/);
      await app.page.getByRole("checkbox").first().waitFor({ state: "detached" });
      const row = app.page.getByText("Summer Lights.mp3");
      await row.waitFor();
      // Waits until the dialog has faded out.
      await app.page.waitForTimeout(600);
      const song = (await row.boundingBox())!;
      await app.page.mouse.move(song.x + 20, song.y + 10);
      await app.page.mouse.down();
      await app.page.waitForTimeout(600);
      await app.page.mouse.move(620, 700, { steps: 4 });
    },
  },
  "choreograph-preview": { route, steps: ({ press }) => press(/^(Disco Fever|迪斯科之夜)$/) },
  "choreograph-name": {
    route: party,
    async steps(app) {
      await loaded(app);
      await app.page
        .getByRole("button", { name: /^(Add|添加)/ })
        .first()
        .click();
      await app.page.waitForTimeout(1_500);
      await app.press(/^(Export|导出作品)$/);
    },
  },
  "choreograph-export": {
    route: party,
    async steps(app) {
      await loaded(app);
      let uploads = 0;
      app.cloud.answer("POST /content/api/v1/mimic-dance/upload", () =>
        ++uploads > 3 ? new Promise(() => {}) : Promise.resolve({ body: { data: {} } }),
      );
      await app.press(/^(Export|导出作品)$/);
      await app.page.getByText("50%").waitFor();
    },
  },
  "choreograph-run": {
    route: party,
    async steps(app) {
      await loaded(app);
      await app.press(/^(Try on Robot|真机试运行)$/);
    },
  },
  "choreograph-leave": {
    route: party,
    async steps(app) {
      await loaded(app);
      await app.page.mouse.click(1240, 744);
      await app.press(/^(Delete|删除)$/);
      await app.press(/^(Dance Builder|舞蹈编排)$/);
    },
  },
};
