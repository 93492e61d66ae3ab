import { common } from "../../src/texts/common";
import { fill, type Scene, type Scenes } from "./scene";

const LIST = "GET /content/api/v1/tutorial/list";
const list = (steps: Scene["steps"], prepare?: Scene["prepare"]): Scene => ({ route: "(course)", steps, prepare });
const rest = async () => {};
const tutorial = (name: string, steps: Scene["steps"] = rest, type = "HU_Q73_01"): Scene => ({
  route: `${encodeURIComponent(name)}?robotType=${type}`,
  steps,
});

export const courseScenes: Scenes = {
  "course-robot": { route: "(course)?courseEntry=home", steps: rest },
  "course-pemko": list(({ page }) => page.getByRole("tab", { name: "Pemko" }).click()),
  "course-search": list(({ page }) => fill(page, "o")),
  "course-not-found": list(({ page }) => fill(page, "(")),
  "course-failed": list(rest, ({ cloud }) => cloud.answer(LIST, { status: 500 })),
  "course-loading": list(rest, ({ cloud }) => cloud.answer(LIST, undefined)),
  "course-article": tutorial("safe-place"),
  "course-article-none": tutorial("safe-place", rest, "HU_W84_01"),
  "course-pictures": tutorial("safe-place", ({ press }) => press(common.viewImageFullscreen)),
  "course-plain": tutorial("feet"),
  "course-cover": tutorial("gamepad"),
  "course-video": tutorial("first-start", ({ page }) => page.getByText("0:07").waitFor()),
  "course-video-loading": {
    ...tutorial("first-start"),
    prepare: ({ cloud }) => cloud.answer("GET /content/files/:key/:name", undefined),
  },
  "course-missing": tutorial("none"),
};
