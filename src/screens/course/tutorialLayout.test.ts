import { expect, test } from "vitest";

import { layoutOf } from "./tutorialLayout";
import { readTutorial } from "./TutorialRecord";

const url = "http://cloud/a.mp4";
test.each([
  [{ has_article: true, has_video: true, video_url: url }, url],
  [{ has_article: true, content_type: "article", files: { video: url } }, "article"],
  [{ content_type: "video", video_url: "any:thing" }, "any:thing"],
  [{ has_video: true }, "plain"],
  [{ has_video: "true", video_url: url }, "plain"],
  [{ has_article: true, has_video: true }, "article"],
  [{ has_video: true, files: { 1080: `${url}?1080`, 720: `${url}?720` } }, `${url}?720`],
  [{ has_video: true, files: ["file:///a", null, 5, { url: "" }, { url: "file:///b" }, url] }, "file:///b"],
])("%j shows as %s", (record, expected) => {
  const layout = layoutOf(readTutorial(record)!);
  expect(layout.kind === "video" ? layout.address : layout.kind).toBe(expected);
});
