import { fireEvent, render, screen } from "@testing-library/react";
import { beforeAll, expect, test, vi } from "vitest";

import { OverlayHost } from "@/core/overlays/Overlay";
import { i18n } from "@/texts";

import { UploadRenameModal } from "./UploadRenameModal";
import { videoErrorOf } from "./videoRules";

beforeAll(() => i18n.changeLanguage("en"));

const video = { address: "content://7", name: "Me.mp4", type: "video/mp4" };
test.each([
  [{ seconds: 60.9 }, undefined],
  [{ seconds: 61 }, "imitate.videoTooLong"],
  [{}, undefined],
  [{ type: "video/quicktime" }, "imitate.onlyMp4"],
  [{ type: "", address: "file:///Me.MP4" }, undefined],
])("whether a video with %j is accepted", (more, error) => expect(videoErrorOf({ ...video, ...more })).toBe(error));

const type = (value: string) => fireEvent.change(screen.getByRole("textbox"), { target: { value } });
const shown = () => screen.getByRole<HTMLInputElement>("textbox").value;
const press = (name: string) => fireEvent.click(screen.getByRole("button", { name }));

test.each([
  ["DanceClass2026.mp4", undefined, "DanceClass2026", "DanceClass2026"],
  ["DanceClass2026.mp4", "DanceClass2027", "DanceClass", "DanceClass"],
  ["Dance.MP4.mp4", undefined, "Dance.MP4", "Dance"],
  ["VID_0001.mp4", undefined, "VID_0001", undefined],
  ["VID_0001.mp4", "Wave.mp4", "Wave", "Wave"],
  ["VID_0001.mp4", " 挥手 ", " 挥手 ", "挥手"],
])("the file %s, after typing %j, shows the name %j", (initialName, typed, text, name) => {
  const onConfirm = vi.fn();
  render(<UploadRenameModal isOpen initialName={initialName} onClose={() => {}} onConfirm={onConfirm} />, {
    wrapper: OverlayHost,
  });
  if (typed) type(typed);
  expect(shown()).toBe(text);
  press("Confirm");
  expect(onConfirm.mock.calls.flat()).toEqual(name ? [name] : []);
  expect(!!screen.queryByRole("alert")).toBe(!name);
});
