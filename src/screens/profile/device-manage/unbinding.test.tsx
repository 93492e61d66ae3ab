import { fireEvent, render, screen } from "@testing-library/react";
import { expect, test } from "vitest";

import { OverlayHost } from "@/core/overlays/Overlay";
import { useRobotStore } from "@/robot-link";

import { useUnbinding } from "./useUnbinding";

function UnbindButton({ sn }: { sn: string }) {
  const { askToUnbind, confirmDialog } = useUnbinding(() => {});
  return (
    <>
      <button onClick={() => askToUnbind(sn)}>Unbind</button>
      {confirmDialog}
    </>
  );
}

test("if another robot is connected meanwhile, confirming only closes the dialog", () => {
  useRobotStore.getState().report({ accid: "HU_Q73_01_001" });
  render(
    <OverlayHost>
      <UnbindButton sn="HU_Q73_01_001" />
    </OverlayHost>,
  );
  fireEvent.click(screen.getByText("Unbind"));
  useRobotStore.getState().report({ accid: "HU_Q73_01_002" });
  fireEvent.click(screen.getByText("OK"));

  expect(screen.getByRole("status").textContent).toBe("Connect to the robot before unbinding");
  expect(screen.queryByText("OK")).toBeNull();
});
