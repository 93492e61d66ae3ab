import { fireEvent, render, screen } from "@testing-library/react";
import { expect, test } from "vitest";

import { OverlayHost } from "@/core/overlays/Overlay";

import { route } from "../../../vitest.router";
import { JoystickSetup } from "./JoystickSetup";

test.each(["Connection failed", "Connection Steps"])(
  "when the user comes back to the screen, '%s' is closed",
  (link) => {
    const { rerender } = render(<JoystickSetup />, { wrapper: OverlayHost });
    fireEvent.click(screen.getByText(link));
    expect(screen.getByRole("alertdialog")).toBeTruthy();
    for (const isFocused of [false, true]) {
      route.isFocused = isFocused;
      rerender(<JoystickSetup />);
    }
    expect(screen.queryByRole("alertdialog")).toBeNull();
  },
);
