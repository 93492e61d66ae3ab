import { useEffect, useState } from "react";

import { createFlow, type Step } from "./flow";

/** Jobs of a screen that run side by side, and end with it. Each promise resolves once its job is over, however it ended. */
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
