import { openAir } from "./air";
import type { Cloud } from "./cloud/cloud";
import { type SimulatedRobot, startRobot } from "./robot/robot";

/** Where robots answer, and the port that stands behind it. */
const doors: [usualPort: number, portOf: (robot: SimulatedRobot) => number][] = [
  [5000, ({ port }) => port],
  [8080, ({ updates }) => updates.port],
  [9191, ({ config }) => config.port],
  [3923, ({ files }) => files.port],
  [8091, ({ panel }) => panel.port],
  [8090, ({ mapPictures }) => mapPictures.port],
];
const known = ["HU_Q73_01_001", "HU_Q73_01_007", "HU_W84_01_014", "HU_Q73_01_012", "HU_Q74_01_022"];
const accidOf = (place: number) => known[place] ?? `HU_Q73_01_${100 + place}`;

/** Never a real network: the app knocks at all its doors. Of these there is one for each cloud. */
export const networkOf = (home: string) => `127.0.${home.split(".").at(-1)}`;

type Options = {
  count?: number;
  /** The app finds them at its fixed robot address, too: the one whose hotspot the phone is on. */
  hasHotspots?: boolean;
};

/**
 * Robots in a network of their own on this machine. The phone's Wi-Fi decides who answers: on a hotspot its robot alone,
 * at the fixed address, and on a network the robots that have joined it, each at an address of its own.
 */
export async function startFleet(cloud: Cloud, { count = 5, hasHotspots = false }: Options = {}) {
  const { phone } = cloud;
  const { hostname } = new URL(cloud.address);
  const home = hostname === "localhost" ? "127.0.0.1" : hostname;
  const network = networkOf(home);
  const ends: (() => void)[] = [];
  const robots: SimulatedRobot[] = [];
  async function open(address: string, robotNow: () => SimulatedRobot | undefined) {
    for (const [port, portOf] of doors) {
      const portNow = () => {
        const robot = robotNow();
        return robot && portOf(robot);
      };
      ends.push(await openAir(address, port, portNow));
    }
  }
  async function add(accid: string) {
    const robot = await startRobot("127.0.0.1", 0, cloud.address);
    robot.change({ accid });
    robots.push(robot);
    if (!phone.networks.some(({ SSID }) => SSID === accid)) {
      const BSSID = `02:00:00:00:01:${10 + robots.length}`;
      phone.networks.push({ SSID: accid, BSSID, frequency: 5180, level: -50 });
    }
    return robot;
  }

  const isInNetwork = (robot?: SimulatedRobot) => phone.ssid !== "" && robot?.state.ssid === phone.ssid;
  let isAlone = false;
  for (let place = 0; place < count && !isAlone; place++) {
    const robot = await add(accidOf(place));
    await open(`${network}.${place + 1}`, () => (isInNetwork(robot) ? robot : undefined)).catch((error) => {
      // Some systems know no address but 127.0.0.1.
      if (error.code !== "EADDRNOTAVAIL") throw error;
      isAlone = true;
    });
  }
  phone.ipv4 = isAlone ? "127.0.0.100" : `${network}.100`;

  // Until somebody has chosen the phone's network, or seen in its settings which one it is on, the first robot is at hand.
  let isWifiKnown = false;
  cloud.onPhoneJoins(() => (isWifiKnown = true));
  function robotAtHand() {
    isWifiKnown ||= phone.openSettings === "wifi";
    const [first] = robots;
    const host = robots.find(({ state }) => state.accid === phone.ssid);
    return host ?? (!isWifiKnown || (isAlone && isInNetwork(first)) ? first : undefined);
  }
  if (hasHotspots) await open(home, robotAtHand);
  return {
    robots,
    robotAtHand,
    stop() {
      ends.forEach((end) => end());
      robots.forEach((robot) => robot.stop());
    },
  };
}

export type Fleet = Awaited<ReturnType<typeof startFleet>>;
