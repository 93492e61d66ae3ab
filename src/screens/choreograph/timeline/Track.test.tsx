import { render, screen } from "@testing-library/react";
import { expect, test } from "vitest";

import { Track } from "./Track";

test("an action whose length is not known is there to be seen", () => {
  const segments = [{ item: { id: "1" }, startTime: 4, duration: 0 }];
  const view = { drawn: { from: 0, to: 8, step: 2 }, end: 8, isTarget: false, emptyText: "", style: {} };
  render(
    <Track {...view} segments={segments} nameOf={() => "bow"}>
      {() => null}
    </Track>,
  );
  expect(screen.getByLabelText("bow")).toBeTruthy();
});
