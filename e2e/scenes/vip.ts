import { vip } from "../../src/texts/vip";
import { type App, type Scene, type Scenes } from "./scene";

const tab = (steps: Scene["steps"] = async () => {}, prepare?: Scene["prepare"]): Scene => ({
  route: "(tour)/config",
  prepare,
  async steps(app) {
    await app.page.getByRole("tab").last().click();
    await steps(app);
  },
});
const pickFace = async ({ page }: App, name: string) => {
  const choosing = page.waitForEvent("filechooser");
  await page.getByRole("button", { name: /^(Upload Avatar|上传头像)$/ }).click();
  await (await choosing).setFiles({ name, mimeType: `image/${name.split(".")[1]}`, buffer: Buffer.from("A picture") });
};

export const vipScenes: Scenes = {
  "vip-faces": tab(),
  "vip-faces-odd": tab(undefined, ({ robot }) => {
    robot.guests.splice(3);
    robot.guests[0]!.person_name = "A name that is longer than what a card has room for, even on a wide screen";
    robot.guests[1]!.job = "A position that is longer than what a card has room for, even on a wide screen";
  }),
  "vip-faces-none": tab(undefined, ({ robot }) => robot.guests.splice(0)),
  "vip-delete": tab(({ page }) =>
    page
      .getByRole("button", { name: /^(Delete|删除)$/ })
      .first()
      .click(),
  ),
  "vip-edit": tab(({ page }) =>
    page
      .getByRole("button", { name: /^(Edit|编辑)$/ })
      .first()
      .click(),
  ),
  "vip-form-faults": tab(async ({ press }) => {
    await press(vip.vipList.addVipUser);
    await press(/^(OK|确认)$/);
  }),
  "vip-form-uploading": tab(
    async (app) => {
      await app.press(vip.vipList.addVipUser);
      await pickFace(app, "face.png");
    },
    ({ robot }) => robot.answer("request_upload_image", undefined),
  ),
  "vip-form-gif": tab(async (app) => {
    await app.press(vip.vipList.addVipUser);
    await pickFace(app, "face.gif");
  }),
  "tour-album": { route: "(tour)/photos", steps: ({ page }) => page.waitForTimeout(4_000) },
  "tour-photos-none": { route: "(tour)/photos", prepare: ({ cloud }) => cloud.photos.clear() },
  "tour-photos-refused": { route: "(tour)/photos", prepare: ({ cloud }) => cloud.registry.robots.clear() },
  "tour-photo": {
    route: "(tour)/photos",
    async steps({ page }) {
      await page
        .getByRole("button", { name: /^(View image fullscreen|全屏查看图片)$/ })
        .nth(2)
        .click();
      await page.waitForTimeout(4_000);
    },
  },
};
