import { render, screen } from "@testing-library/react";
import { expect, test } from "vitest";

import { VideoTrack } from "./VideoTrack";

test("an action of unknown length is visible", () => {
  const item = {
    id: "1",
    title: "bow",
    duration: "00:00",
    type: "mp4",
    videoUri: "",
    material: { kind: "dance", origin: "library" },
  } as const;
  const view = { drawn: { from: 0, to: 8, step: 2 }, end: 8, isTarget: false, style: {} };
  render(<VideoTrack {...view} segments={[{ item, startTime: 4, duration: 0 }]} />);
  expect(screen.getByLabelText("bow")).toBeTruthy();
});
