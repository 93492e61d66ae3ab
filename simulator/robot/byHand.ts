import type { Service } from "../service";
import type { SimulatedRobot } from "./robot";

/**
 * Lets a developer change the robot while the app runs: any field of its state (`state.ts`), and with "do", events such
 * as a lost connection.
 * curl localhost:7100/robot -d '{ "battery": "9", "do": "promptLowPower" }'
 * curl localhost:7100/robot -d '{ "do": "drop" }'      also close, losePower, leave, comeBack
 * curl localhost:7100/robot -d '{ "fault": { "display_level": "ERROR", "active_faults": [{ "name": "Knee" }] } }'
 * curl localhost:7100/robot -d '{ "answer": { "request_damping": null } }'
 *                                               no answer, until "recover": "request_damping"
 * curl localhost:7100/robot -d '{ "answer": { "request_damping": { "result": "success" } }, "delayMs": 3000 }'
 *                                               a late answer; with "guid": "another", it belongs to no request
 * curl localhost:7100/robot -d '{ "manner": { "request_action_sync": { "title": "result", "guid": "" } } }'
 *                                               changes how the real answer is sent
 * curl localhost:7100/robot -d '{ "loaded_task_name": "Ground floor", "isLocated": false }'      see `parts/maps.ts`
 * curl localhost:7100/robot -d '{ "tempo": 10, "endAfterExit": "late" }'      see `parts/performer.ts`
 * curl localhost:7100/robot/3 -d '{ "battery": "20" }'      the third robot
 *                                               without a number, the robot that can be reached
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
