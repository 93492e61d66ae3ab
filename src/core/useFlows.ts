import { useEffect, useState } from "react";

import { createFlow, type Step } from "./flow";

/**
 * Runs jobs of a screen side by side, and ends them with the screen. Each promise resolves when its job has ended, for
 * whatever reason.
 */
export function useFlows() {
  const [flows] = useState(() => new Set<ReturnType<typeof createFlow>>());
  useEffect(() => () => flows.forEach((flow) => flow.stop()), [flows]);

  return (task: (step: Step) => Promise<unknown>) =>
    new Promise<void>((resolve) => {
      const flow = createFlow();
      flows.add(flow);
      flow.run(async (step) => {
        step.atEnd(() => {
          flows.delete(flow);
          resolve();
        });
        await step(task(step));
      });
    });
}
