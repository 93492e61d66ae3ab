import { expect, test } from "vitest";

import type { Confirmation } from "@/core/overlays/useConfirm";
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
