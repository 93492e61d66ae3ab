import { common } from "../../src/texts/common";
import { imitate as texts } from "../../src/texts/imitate";
import { type App, type Scene, type Scenes } from "./scene";

const seen = ({ page }: App) => page.addInitScript(() => localStorage.setItem("skip_imitate_notice", "true"));

/** The user has already read the notice about suitable videos, so it does not open. */
const scene = (steps: Scene["steps"], prepare: Scene["prepare"] = () => {}): Scene => ({
  route: "imitate",
  async prepare(app) {
    await seen(app);
    await prepare(app);
  },
  steps,
});
const rest = async () => {};

/** Adds a task that was started this many milliseconds ago. */
function addTask({ cloud }: App, msAgo: number) {
  const [known] = cloud.mimora.tasks;
  const startedAt = Date.now() - msAgo;
  cloud.mimora.tasks.add({ ...known!, id: "new", name: "MorningStretch", startedAt, ended: undefined });
}

async function pickVideo({ page, press }: App) {
  const choosing = page.waitForEvent("filechooser");
  await press(/^(Upload Video|上传视频)/);
  await (await choosing).setFiles("simulator/media/videos/wave.mp4");
  await page.getByRole("textbox").waitFor();
}

export const imitateScenes: Scenes = {
  "imitate-done": scene(({ page }) => page.getByText("0:16").first().waitFor()),
  "imitate-queued": scene(rest, (app) => {
    app.cloud.mimora.pace.waitMs = 125_000;
    addTask(app, 0);
  }),
  "imitate-generating": scene(rest, (app) => {
    Object.assign(app.cloud.mimora.pace, { waitMs: 0, generateMs: 600_000 });
    addTask(app, 384_000);
  }),
  "imitate-failed": scene(({ press }) => press(/^TooDark$/)),
  "imitate-empty": scene(rest, ({ cloud }) => cloud.mimora.tasks.clear()),
  "imitate-unknown": scene(rest, ({ cloud }) => cloud.answer("GET /mimora/v1/tasks", { status: 500 })),
  "imitate-name": scene(pickVideo),
  "imitate-run": scene(({ press }) => press(common.trialRun)),
  "imitate-battery": scene(
    ({ press }) => press(common.trialRun),
    ({ robot }) => robot.change({ battery: "12" }),
  ),
  "imitate-posture": scene(
    ({ press }) => press(common.trialRun),
    ({ robot }) => robot.change({ robot_status: "Damped" }),
  ),
  "imitate-export": scene(async ({ press, page }) => {
    await press(texts.exportToDanceLibrary);
    await page.getByRole("textbox").fill("Hello_1");
  }),
};
