import { pause, type Step } from "@/core/flow";
import { phoneWifi } from "@/platform/phoneWifi";
import { settings } from "@/platform/settings";
import { isSuccess } from "@/robot-link";
import { waitUntilJoined, dataIfAnswered, wifiCredentials } from "@/robot-link/wifi/connectRobotToWifi";

import { createWsClient } from "../fleet/createWsClient";
import type { ChosenWifi } from "./WifiSelectionStep";

const JOINING_MS = 15_000;
const ARRIVAL_MS = 10_000;
const POLL_MS = 500;
const WIFI_ANSWER_MS = 8_000;

/** Connects a robot to a network, over the robot's own hotspot. Resolves to true if the robot has joined. */
export async function connectOverHotspot(step: Step, name: string, wsUrl: string, { network, password }: ChosenWifi) {
  await step(joinInTime(name));
  await step(waitForHotspot(step, name));

  const client = createWsClient(wsUrl);
  // The name of the hotspot is the robot's id, sometimes followed by the Wi-Fi band.
  client.accid = name.replace(/_5G$/, "").replace(/_2\.4G$/, "");
  const robot = client.api.boundTo(step);
  step.atEnd(client.close);
  // A robot that changes its network may be out of reach for a moment.
  const ask = () => dataIfAnswered(client.connect(WIFI_ANSWER_MS).then(() => robot.requestWifiConnectionStatus()));
  try {
    await step(client.connect(WIFI_ANSWER_MS));
    const { data } = await step(robot.requestConnectWifi(wifiCredentials(network, password), WIFI_ANSWER_MS));
    // The robot accepts any password, so the app then asks whether the robot has joined the network. If the robot is
    // out of reach in that network, its first answer counts.
    const isThere = isSuccess(data) && ((await step(waitUntilJoined(step, network.SSID, ask))) ?? true);
    client.close();
    return isThere;
  } catch (error) {
    client.close();
    throw error;
  }
}

const joinInTime = (name: string) =>
  Promise.race([
    phoneWifi.join(name, settings.robotHotspotPassword),
    pause(JOINING_MS).then(() => {
      throw new Error("连接设备 Wi-Fi 超时");
    }),
  ]);

/** `join` may resolve before the tablet is on the network. */
async function waitForHotspot(step: Step, name: string) {
  const deadline = performance.now() + ARRIVAL_MS;
  while ((await step(phoneWifi.currentSsid().catch(() => ""))) !== name) {
    await step(pause(POLL_MS));
    if (performance.now() >= deadline) throw new Error("等待设备 Wi-Fi 连接超时");
  }
}
