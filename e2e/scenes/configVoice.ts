import { type App, type Scene, type Scenes } from "./scene";

const route = "(config)";
const museum = async ({ page }: App) => {
  await page.getByRole("tab", { name: /^(Knowledge Base|知识库)$/ }).click();
  await page.getByRole("tab", { name: "Museum" }).click();
  await page.getByText("Visitor guide 2027.pdf").waitFor();
};
const knowledge = (steps: (app: App) => unknown = () => {}, prepare?: Scene["prepare"]): Scene => ({
  route,
  prepare,
  async steps(app) {
    await museum(app);
    await steps(app);
  },
});
const view = (name: string) => (app: App) =>
  app.page
    .getByRole("row", { name })
    .getByText(/^(View|查看)$/)
    .click();

async function upload({ page, press }: App) {
  const chooser = page.waitForEvent("filechooser");
  await press(/^(Upload Document|上传文档)$/);
  await (
    await chooser
  ).setFiles({ name: "Guided tour for families.txt", mimeType: "text/plain", buffer: Buffer.from("A") });
}

export const configVoiceScenes: Scenes = {
  "config-voice-off": { route, prepare: ({ robot }) => robot.change({ voice_enabled: false }) },
  "config-wake-word": { route, steps: ({ press }) => press(/^(Wake Word|唤醒词)$/) },
  "config-voice-playing": {
    route,
    async steps({ page, press }) {
      await press(/^(Preview|试听): .*Maia$/);
      await page.getByText(/^(Stop|停止)$/).scrollIntoViewIfNeeded();
      await page.mouse.wheel(0, 900);
    },
  },
  "config-knowledge": knowledge(),
  "config-knowledge-document": knowledge(view("Visitor guide 2027.pdf")),
  "config-knowledge-failed": knowledge(view("Floor plan (scan).pdf")),
  "config-knowledge-upload": knowledge(upload),
  "config-knowledge-uploading": knowledge(async (app) => {
    await upload(app);
    app.cloud.delay(10_000);
    await app.press(/^(OK|确认)$/);
  }),
  "config-knowledge-groups": knowledge(({ press }) => press(/^(Manage|管理)$/)),
  "config-knowledge-new-group": knowledge(({ press }) => press(/^(Create Group|创建分组)$/)),
  "config-knowledge-broken": {
    route,
    prepare: ({ cloud }) => cloud.answer("GET /tivra-knowledge/v1/agent/datasets/use-datasets", { status: 500 }),
    steps: ({ page }) => page.getByRole("tab", { name: /^(Knowledge Base|知识库)$/ }).click(),
  },
};
