import { type Body, type Data, done } from "./part";

export const faultsState = {
  /** The latest fault report. */
  fault: { event: "cleared", display_level: "OK" } as Data,
};

export const createFaults = ({ state, say }: Body) => ({
  commands: {
    request_get_robot_fault: () => ({ ...done, ...state.fault }),
  },
  /** Sends a fault report. `{ event: "cleared" }` ends the fault. */
  fault(fault: Data) {
    state.fault = fault;
    say("notify_robot_fault", fault);
  },
});
