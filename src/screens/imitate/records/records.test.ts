import { expect, test } from "vitest";

import { i18n } from "@/texts";

import { formatEstimatedWait, normalizeProgress } from "../preview/progress";
import { type GenerateRecord, isUnderWay, mapItemToRecord } from "./GenerateRecord";
import { emptyList, withLoaded, withoutRecord, withRecord } from "./recordList";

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
  expect(JSON.parse(JSON.stringify(record))).toEqual({ task_id: "1", hasId: true, title: "1", status: "generating" });
});

test("a task without an id is not polled", () => {
  expect([mapItemToRecord({ task_id: "1" }, 0), mapItemToRecord({}, 1)].map(isUnderWay)).toEqual([true, false]);
});

const record = (task_id: string, more: Partial<GenerateRecord> = {}): GenerateRecord => ({
  task_id,
  hasId: true,
  title: task_id,
  status: "done",
  ...more,
});
const video = (signature: string) => ({ video: `https://videos/b.mp4?signature=${signature}` });
const list = withLoaded(emptyList, [record("a"), record("b", video("old")), record("c")]);
const second = { ...list, selectedId: "b" };

test("a load without changes keeps the selection and the records, except for new addresses", () => {
  const next = withLoaded(second, [record("a"), record("b", video("new")), record("c")]);
  expect([next.selectedId, next.moves]).toEqual(["b", list.moves]);
  expect(next.records.map((now, i) => now === list.records[i])).toEqual([true, false, true]);
});

test.each([
  ["a new task", withLoaded(second, [record("n"), ...list.records]), "n", 1],
  ["a task that is being processed", withLoaded(second, [record("a", { status: "queued" }), record("b")]), "a", 1],
  ["a new task behind a dialog", withLoaded({ ...second, isAsked: true }, [record("n"), ...list.records]), "b", 0],
  ["the loss of the task in an open dialog", withLoaded({ ...second, isAsked: true }, [record("a")]), "a", 1],
  ["an empty list", withLoaded(second, []), undefined, 1],
  ["the deletion of the selected task", withoutRecord(second, "b"), "a", 1],
  ["the deletion of another task", withoutRecord(second, "a"), "b", 0],
  ["progress", withRecord(second, record("a", { generationProgress: 0.5 })), "b", 0],
])("the selection after %s", (_, { selectedId, moves }, expected, moved) => {
  expect([selectedId, moves - second.moves]).toEqual([expected, moved]);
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
