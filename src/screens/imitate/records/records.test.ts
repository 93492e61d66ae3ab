import { expect, test } from "vitest";

import { i18n } from "@/texts";

import { formatEstimatedWait, normalizeProgress } from "../preview/progress";
import { isListUnchanged, mapItemToRecord } from "./GenerateRecord";

test.each([
  [{ task_id: "abcdefghij", name: " ", status: "success" }, "abcdefghij", "abcdefgh…", "done"],
  [{ task_id: "abcdef", status: "Timeout" }, "abcdef", "abcdef", "failed"],
  [{ task_id: "1", name: " Wave ", status: "QUEUED" }, "1", " Wave ", "queued"],
  [{ name: { en: "Wave" }, status: 7 }, "2", "Task 3", "generating"],
])("the record of the task %j", (task, id, title, status) => {
  expect(mapItemToRecord(task, 2)).toMatchObject({ task_id: id, title, status });
});

test("only web addresses are used, and only numbers are shown", () => {
  const addresses = { preview_mp4_url: "file:///data/video.mp4", action_txt_url: "javascript:1" };
  const record = mapItemToRecord({ task_id: "1", ...addresses, queue_ahead: {}, estimated_wait_seconds: "5" }, 0);
  expect(JSON.parse(JSON.stringify(record))).toEqual({ task_id: "1", title: "1", status: "generating" });
});

test.each([
  [{ action_txt_url: "https://cloud/new" }, true],
  [{ generation_progress: 0.5 }, false],
  [{ preview_mp4_url: "https://cloud/new" }, false],
])("whether a list with %j counts as unchanged: %s", (change, isUnchanged) => {
  const task = { task_id: "1", preview_mp4_url: "https://cloud/old" };
  const [before, now] = [task, { ...task, ...change }].map((task) => [mapItemToRecord(task, 0)]);
  expect(isListUnchanged(before!, now!)).toBe(isUnchanged);
});

test.each([
  [undefined, 0],
  [NaN, 0],
  [0.5, 50],
  [1, 100],
  [37.4, 37],
  [1.5, 2],
  [150, 100],
  [-3, 0],
])("the progress %d is shown as %i %%", (progress, percentage) => expect(normalizeProgress(progress)).toBe(percentage));

test.each([
  [undefined, "--", "--"],
  [-1, "--", "--"],
  [0, "0s", "0秒"],
  [59.5, "1 min", "1分钟"],
  [125, "2 min 5s", "2分5秒"],
  [3600, "60 min", "60分钟"],
])("a wait of %d seconds is shown as %j", (wait, ...texts) => {
  expect(["en", "zh"].map((language) => formatEstimatedWait(wait, i18n.getFixedT(language) as typeof i18n.t))).toEqual(
    texts,
  );
});
