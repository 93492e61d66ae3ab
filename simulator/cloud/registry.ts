import { randomUUID } from "node:crypto";

import type { BoundRobot } from "@/robot-link/binding";

import type { Account, Records } from "./accountRecords";
import { Refusal, withRefusals } from "./refusal";

const DAY = 86_400;

export type Registry = ReturnType<typeof createRegistry>;

/** The owner of each robot. Robots themselves report whose key they have. */
export function createRegistry({ accounts, requireLogin }: Records) {
  const [owner] = accounts;
  const robots = new Map<string, BoundRobot & { owner?: Account }>();
  const add = (robot: BoundRobot) => robots.set(robot.sn, { ...robot, owner });
  add({
    sn: "HU_Q73_01_001",
    name: "Zefra 001",
    status: "online",
    last_online: "2027-01-01T08:00:00Z",
    usage_duration: 3 * DAY + 7_265,
    wifi_signal: 82,
    battery_level: 86,
    firmware_ver: "1.0.0",
  });
  add({
    sn: "HU_W84_01_014",
    name: "Pemko 014",
    status: "offline",
    last_online: "2026-12-24T16:20:00Z",
    usage_duration: 5_025,
    wifi_signal: 58,
    battery_level: 41,
    firmware_ver: "1.0.0",
  });
  add({
    sn: "HU_Q74_01_007",
    name: "Zefra 007",
    status: "online",
    last_online: "2027-01-01T08:00:00Z",
    usage_duration: DAY,
    wifi_signal: 64,
    battery_level: 25,
    firmware_ver: "0.9.0",
  });

  const service = withRefusals({
    "GET /corvane/corvane/user/profile": (call) => {
      const user = requireLogin(call);
      user.accessKey ??= randomUUID();
      return { body: { data: { access_key: user.accessKey } } };
    },

    "GET /corvane/corvane/robots": (call) => {
      const user = requireLogin(call);
      const own = [...robots.values()].filter(({ owner }) => owner === user);
      return { body: { data: { list: own.map(({ owner: _, ...robot }) => robot) } } };
    },

    "DELETE /corvane/corvane/robots/:sn/unbind": (call) => {
      const robot = robots.get(call.params.sn ?? "");
      if (!robot || robot.owner !== requireLogin(call)) throw new Refusal(404, ["No such robot", "机器人不存在"]);
      robots.delete(robot.sn);
      return { body: { data: {} } };
    },

    // Robots send this request, not the app.
    "POST /corvane/robots/announce": ({ body: { sn, access_key } }) => {
      const owner = [...accounts].find((account) => access_key && account.accessKey === access_key);
      if (!owner) return { status: 403, body: {} };
      robots.set(sn, { name: sn, status: "online", usage_duration: 0, ...robots.get(sn), sn, owner });
      return { body: {} };
    },
  });
  return { robots, service };
}
