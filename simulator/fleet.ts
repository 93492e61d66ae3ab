import { startWifiProxy } from "./wifiProxy";
import type { Cloud } from "./cloud/cloud";
import { type SimulatedRobot, startRobot } from "./robot/robot";

/** The ports of a real robot, and those that a simulated robot uses in their place. */
export const robotPorts: [usualPort: number, portOf: (robot: SimulatedRobot) => number][] = [
  [5000, ({ port }) => port],
  [8080, ({ updates }) => updates.port],
  [9191, ({ config }) => config.port],
  [3923, ({ files }) => files.port],
  [8091, ({ panel }) => panel.port],
  [8090, ({ mapPictures }) => mapPictures.port],
];
const firstAccids = ["HU_Q73_01_001", "HU_Q73_01_007", "HU_W84_01_014", "HU_Q73_01_012", "HU_Q74_01_022"];
const accidOf = (place: number) => firstAccids[place] ?? `HU_Q73_01_${100 + place}`;

/**
 * The first three numbers of the robots' addresses: 127.0.11 for the cloud at 127.0.0.11. The app tries all addresses
 * of this network, so they have to belong to this machine.
 */
export const loopbackNetworkOf = (home: string) => home.replace(/\d+\.(?=\d+$)/, "");

type Options = {
  count?: number;
  /**
   * Also serves the address that every robot has on its own hotspot. The robot whose hotspot the tablet has joined
   * answers there.
   */
  hasHotspots?: boolean;
};

/**
 * Starts robots in a network of their own on this machine. The tablet's Wi-Fi decides which of them can be reached: on
 * a robot's hotspot only this robot, and on another network all robots that have joined it, each at its own address.
 */
export async function startFleet(cloud: Cloud, { count = 5, hasHotspots = false }: Options = {}) {
  const { phone } = cloud;
  const { hostname } = new URL(cloud.address);
  const home = hostname === "localhost" ? "127.0.0.1" : hostname;
  const network = loopbackNetworkOf(home);
  const ends: (() => void)[] = [];
  const robots: SimulatedRobot[] = [];
  async function open(address: string, robotNow: () => SimulatedRobot | undefined) {
    for (const [port, portOf] of robotPorts) {
      const portNow = () => {
        const robot = robotNow();
        return robot && portOf(robot);
      };
      ends.push(await startWifiProxy(address, port, portNow));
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

  const isInNetwork = ({ state }: SimulatedRobot) => phone.ssid !== "" && state.ssid === phone.ssid;
  let isAlone = false;
  for (let place = 0; place < count && !isAlone; place++) {
    const robot = await add(accidOf(place));
    await open(`${network}.${place + 1}`, () => (isInNetwork(robot) ? robot : undefined)).catch((error) => {
      // Some systems have no local address except 127.0.0.1. The fleet is then a single robot.
      if (error.code !== "EADDRNOTAVAIL") throw error;
      isAlone = true;
    });
  }
  phone.ipv4 = isAlone ? "127.0.0.100" : `${network}.100`;

  /** The robot that answers at the address of all hotspots. A robot that is alone always has this address. */
  const reachableRobot = () =>
    robots.find((robot) => robot.state.accid === phone.ssid || (isAlone && isInNetwork(robot)));
  if (hasHotspots) await open(home, reachableRobot);
  return {
    robots,
    reachableRobot,
    stop() {
      ends.forEach((end) => end());
      robots.forEach((robot) => robot.stop());
    },
  };
}

export type Fleet = Awaited<ReturnType<typeof startFleet>>;
