import type { Service } from "../service";
import type { SimulatedRobot } from "./robot";

/**
 * Lets a person at the keyboard change the robot while the app runs: any field of its state (`state.ts`), and
 * "do" for what befalls it.
 * curl localhost:7100/robot -d '{ "battery": "9", "do": "promptLowPower" }'
 * curl localhost:7100/robot -d '{ "do": "drop" }'      close | losePower | leave | comeBack
 * curl localhost:7100/robot -d '{ "fault": { "display_level": "ERROR", "active_faults": [{ "name": "Knee" }] } }'
 * curl localhost:7100/robot -d '{ "answer": { "request_damping": null } }'      is silence; "recover": "request_damping"
 * curl localhost:7100/robot -d '{ "answer": { "request_damping": { "result": "success" } }, "delayMs": 3000 }'
 *                                               is late; "guid": "another" answers what nobody asked
 * curl localhost:7100/robot -d '{ "manner": { "request_action_sync": { "title": "result", "guid": "" } } }'
 *                                               is how the true answer is given
 * curl localhost:7100/robot -d '{ "loaded_task_name": "Ground floor", "isLocated": false }'      see `parts/maps.ts`
 * curl localhost:7100/robot -d '{ "tempo": 10, "endAfterExit": "late" }'      see `parts/performance.ts`
 * curl localhost:7100/robot/3 -d '{ "battery": "20" }'      the third of the fleet; without a number, the one at hand
 */
export function robotByHand(robotNow: () => SimulatedRobot, path = "/robot"): Service {
  const deeds = ["drop", "close", "losePower", "leave", "comeBack", "promptLowPower"] as const;
  return {
    [`GET ${path}`]: () => ({ body: robotNow().state }),
    [`POST ${path}`]: ({ body }) => {
      const robot = robotNow();
      if (typeof body !== "object" || body === null) return { status: 400, body: { message: "Not JSON" } };
      const { do: deed, fault, answer, delayMs, guid, manner, recover, ...fields } = body;
      const unknown = Object.keys(fields).filter((field) => !(field in robot.state));
      if (unknown.length) return { status: 400, body: { message: `The robot has no ${unknown.join()}` } };
      robot.change(fields);
      for (const [title, data] of Object.entries(answer ?? {}))
        robot.answer(title, data ?? undefined, { delayMs, guid });
      for (const [title, way] of Object.entries<object>(manner ?? {})) robot.manner(title, way);
      if (recover) robot.recover(recover);
      if (fault) robot.fault(fault);
      const done = deeds.find((name) => name === deed);
      if (deed && !done) return { status: 400, body: { message: `The robot cannot ${deed}: ${deeds.join()}` } };
      if (done) robot[done]();
      return { body: robot.state };
    },
  };
}
