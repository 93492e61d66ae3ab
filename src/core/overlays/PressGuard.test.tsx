import { act, render, screen } from "@testing-library/react";
import { useEffect } from "react";
import { Text } from "react-native";
import { afterEach, beforeEach, expect, test, vi } from "vitest";

import { Touchable } from "@/core/views/Touchable";

import { Overlay, OverlayHost } from "./Overlay";
import { PressGuard } from "./PressGuard";
import { useConfirm } from "./useConfirm";

beforeEach(() => void vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] }));
afterEach(() => void vi.useRealTimers());

const button = (name: string, movesRobot?: boolean) => (
  <Touchable movesRobot={movesRobot}>
    <Text>{name}</Text>
  </Touchable>
);
type Views = { isAsking?: boolean; step?: number };
const App = ({ isAsking = false, step = 1 }: Views) => (
  <OverlayHost>
    <PressGuard key={step}>
      {button("Next")}
      {button("Stand up", true)}
    </PressGuard>
    <Overlay isOpen={isAsking}>
      {button("OK")}
      {button("Lie down", true)}
    </Overlay>
  </OverlayHost>
);
const wait = (ms: number) => act(() => vi.advanceTimersByTime(ms));
/** The labels of the buttons that react to a finger. */
const hit = () =>
  screen
    .getAllByRole("button")
    .filter((element) => getComputedStyle(element).pointerEvents !== "none")
    .map((element) => element.textContent);

test.each<[string, Views, Views, string[]]>([
  ["a dialog", {}, { isAsking: true }, ["OK", "Lie down"]],
  ["what a closed dialog uncovers", { isAsking: true }, {}, ["Next", "Stand up"]],
  ["the next step", { step: 1 }, { step: 2 }, ["Next", "Stand up"]],
])(
  "%s ignores presses for a moment, and its buttons that move the robot for longer",
  (_, before, after, [plain, moving]) => {
    const { rerender } = render(<App {...before} />);
    wait(2_000);
    rerender(<App {...after} />);
    expect(hit()).toEqual([]);
    wait(300);
    expect(hit()).toEqual([]);
    wait(100);
    expect(hit()).toEqual([plain]);
    wait(600);
    expect(hit()).toEqual([plain]);
    wait(100);
    expect(hit()).toEqual([plain, moving]);
    rerender(<App {...after} />);
    expect(hit()).toEqual([plain, moving]);
  },
);

test("a dialog that replaces another one is locked at first, and a late answer to the old one does not count", async () => {
  let asking!: ReturnType<typeof useConfirm>;
  function Asking() {
    const now = useConfirm();
    useEffect(() => void (asking = now));
    return now.confirmDialog;
  }
  render(<Asking />, { wrapper: OverlayHost });
  const answers: unknown[] = [];
  const confirm = (confirmText: string) =>
    act(async () => void asking.confirm({ confirmText, confirmMoves: true }).then((answer) => answers.push(answer)));
  await confirm("Dance");
  wait(2_000);
  expect(hit()).toEqual(["Cancel", "Dance"]);
  // A finger still rests on "Cancel" in the old dialog, and is lifted after the new dialog has opened.
  const { onCancel } = asking.confirmDialog!.props;
  await confirm("Stand up");
  expect(hit()).toEqual([]);
  act(onCancel);
  wait(2_000);
  expect([hit(), answers]).toEqual([["Cancel", "Stand up"], [undefined]]);
});
