import { fireEvent, render, screen } from "@testing-library/react";
import { useState } from "react";
import { Text } from "react-native";
import { expect, test, vi } from "vitest";

import { Touchable } from "./Touchable";

test("a hasty second tap on a button that is gone does not press what lay below it", () => {
  vi.useFakeTimers();
  const pressed: string[] = [];
  function Screen() {
    const [isAsking, setIsAsking] = useState(true);
    const answer = () => {
      pressed.push("OK");
      setIsAsking(false);
    };
    return (
      <>
        <Touchable onPress={() => pressed.push("Start")}>
          <Text>Start</Text>
        </Touchable>
        {isAsking && (
          <Touchable onPress={answer}>
            <Text>OK</Text>
          </Touchable>
        )}
      </>
    );
  }
  render(<Screen />);
  const tap = (name: string, clientX: number) => fireEvent.click(screen.getByText(name), { clientX, clientY: 600 });

  tap("OK", 700);
  vi.advanceTimersByTime(150);
  tap("Start", 705);
  expect(pressed).toEqual(["OK"]);
  tap("Start", 760);
  tap("Start", 760);
  vi.advanceTimersByTime(400);
  tap("Start", 705);
  expect(pressed).toEqual(["OK", "Start", "Start", "Start"]);
});
