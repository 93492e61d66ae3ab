import { fireEvent, render, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";

import type { WorkItem } from "../works/WorkItem";
import { WorkList } from "./WorkList";

const work = (id: string, fields: Partial<WorkItem> = {}): WorkItem => ({
  key: id,
  id,
  source: "official",
  name: id,
  duration: "01:00",
  ...fields,
});
const nothing = () => {};

test.each([
  ["a hard work with tags", { difficulty: "hard", tags: ["Spin", "Jump"] }, "flipSpinJump01:00"],
  ["a hard work without tags", { difficulty: "hard", tags: [] }, "flipHigh Risk01:00"],
  ["a work that is not hard: none", { tags: ["Spin"] }, "flip01:00"],
])("a row shows the risks of %s", (_, fields, text) => {
  render(<WorkList data={[work("flip", fields)]} onSelect={nothing} />);
  expect(screen.getByRole("button", { name: "flip" }).textContent).toBe(text);
});

test("a list says whether it is loading, empty, or could not be loaded", () => {
  const { container, rerender } = render(<WorkList data={[work("a")]} onSelect={nothing} loading />);
  expect(container.textContent).toBe("Loading...");
  rerender(<WorkList data={[]} onSelect={nothing} />);
  expect(container.textContent).toBe("No information yet");
  rerender(<WorkList data={[]} onSelect={nothing} hasFailed onRetry={nothing} />);
  expect(container.textContent).toBe("Failed to load works. Please try again.Retry");
});

test("pressing a button in a row does not select the row", () => {
  const calls = { onSelect: vi.fn(), onAdd: vi.fn(), onPreview: vi.fn() };
  const video = work("video", { videoUri: "https://cloud/video.mp4" });
  render(<WorkList data={[video, work("none")]} {...calls} />);
  fireEvent.click(screen.getByRole("button", { name: "Add video" }));
  fireEvent.click(screen.getByRole("button", { name: "Preview video" }));
  expect(calls.onSelect).not.toHaveBeenCalled();
  expect([calls.onAdd.mock.calls, calls.onPreview.mock.calls]).toEqual([[[video]], [[video]]]);
  expect(screen.queryByRole("button", { name: "Preview none" })).toBeNull();
  fireEvent.click(screen.getByRole("link", { name: "none" }));
  expect(calls.onSelect).toHaveBeenCalledWith("none");
});
