import { expect, onTestFinished, test } from "vitest";

import type { Confirmation } from "@/core/overlays/useConfirm";
import type { Mission } from "@/robot-controls/hand/missions";
import { useHand } from "@/robot-controls/hand/useHand";
import { useRobotStore } from "@/robot-link";

import { mayRun } from "./mayRun";

test.each([true, false])(
  "if another tablet begins to teach the robot while a dialog is open, the user is asked about that, too, and answers %s",
  async (endsTeaching) => {
    const { setIsConnected, report } = useRobotStore.getState();
    setIsConnected(true);
    report({ battery: "86", robotStatus: "Walk" });
    const asked: unknown[] = [];
    const confirm = async ({ title, content }: Confirmation) => {
      asked.push(title ?? content);
      report({ robotStatus: "Teaching" });
      return asked.length === 1 || endsTeaching;
    };
    expect(await mayRun(confirm, { title: "Run?" })).toBe(endsTeaching);
    expect(asked).toEqual(["Run?", expect.stringMatching(/^Another tablet may be teaching/)]);
  },
);

const mission = { kind: "route", stage: "running" } as Mission;
test.each<[string, Mission, unknown[]]>([
  ["begins a tour", mission, ["Run?", expect.stringMatching(/^The robot is on a tour/)]],
  ["has ended a tour", { ...mission, cancelReason: "exit" }, ["Run?"]],
])(
  "if another tablet %s while a dialog is open, the user is asked only if this run would end the tour",
  async (_, tour, questions) => {
    onTestFinished(() => useHand.setState({ missions: [] }));
    const { setIsConnected, report } = useRobotStore.getState();
    setIsConnected(true);
    report({ battery: "86", robotStatus: "Walk" });
    const asked: unknown[] = [];
    const confirm = async ({ title, content }: Confirmation) => {
      asked.push(title ?? content);
      useHand.setState({ missions: [tour] });
      return asked.length === 1;
    };
    expect(await mayRun(confirm, { title: "Run?" })).toBe(questions.length === 1);
    expect(asked).toEqual(questions);
  },
);
