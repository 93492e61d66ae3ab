import { act, render, screen } from "@testing-library/react";
import { useEffect, useEffectEvent } from "react";
import { expect, test, vi } from "vitest";

import { OverlayHost } from "@/core/overlays/Overlay";
import { type Confirmation, useConfirm } from "@/core/overlays/useConfirm";
import { useRobotStore } from "@/robot-link";

import { StopGuard } from "./StopGuard";

function Asking({ confirmDialog, onAnswer }: { confirmDialog: Confirmation; onAnswer: (answer?: boolean) => void }) {
  const asking = useConfirm();
  const confirm = useEffectEvent(() => void asking.confirm(confirmDialog).then(onAnswer));
  useEffect(() => confirm(), []);
  return asking.confirmDialog;
}

test.each([
  ["cancels a dialog whose answer would move it", true, [[false]]],
  ["leaves any other dialog open", false, []],
])("a stop at the robot's gamepad %s", async (_, confirmMoves, answers) => {
  useRobotStore.getState().report({ robotStatus: "Walk" });
  const onAnswer = vi.fn();
  render(
    <StopGuard>
      <OverlayHost>
        <Asking confirmDialog={{ title: "Send to the robot?", confirmMoves }} onAnswer={onAnswer} />
      </OverlayHost>
    </StopGuard>,
  );
  await screen.findByText("Send to the robot?");
  await act(async () => useRobotStore.getState().report({ robotStatus: "Damped" }));
  expect(onAnswer.mock.calls).toEqual(answers);
});
