import { act, render, screen } from "@testing-library/react";
import { useEffect, useEffectEvent } from "react";
import { expect, test, vi } from "vitest";

import { OverlayHost } from "@/core/overlays/Overlay";
import { type Question, useQuestion } from "@/core/overlays/useQuestion";
import { useRobotStore } from "@/robot-link";

import { StopGuard } from "./StopGuard";

function Asking({ question, onAnswer }: { question: Question; onAnswer: (answer?: boolean) => void }) {
  const asking = useQuestion();
  const ask = useEffectEvent(() => void asking.ask(question).then(onAnswer));
  useEffect(() => ask(), []);
  return asking.question;
}

test.each([
  ["cancels a question whose answer would move it", true, [[false]]],
  ["leaves any other question open", false, []],
])("a stop at the robot's gamepad %s", async (_, confirmMoves, answers) => {
  useRobotStore.getState().report({ robotStatus: "Walk" });
  const onAnswer = vi.fn();
  render(
    <StopGuard>
      <OverlayHost>
        <Asking question={{ title: "Send to the robot?", confirmMoves }} onAnswer={onAnswer} />
      </OverlayHost>
    </StopGuard>,
  );
  await screen.findByText("Send to the robot?");
  await act(async () => useRobotStore.getState().report({ robotStatus: "Damped" }));
  expect(onAnswer.mock.calls).toEqual(answers);
});
