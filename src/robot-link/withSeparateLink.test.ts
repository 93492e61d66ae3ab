import { afterEach, beforeEach, expect, test, vi } from "vitest";

import { createFlow } from "@/core/flow";

import { type SimulatedRobot, startRobot } from "../../simulator/robot/robot";
import { link } from "./link";
import { useRobotStore } from "./useRobotStore";
import { withSeparateLink } from "./withSeparateLink";

let robot: SimulatedRobot;
beforeEach(async () => {
  robot = await startRobot("localhost", 0);
  const wsUrl = `ws://localhost:${robot.port}`;
  useRobotStore.setState({ wsUrl });
  link.connect(wsUrl);
  await vi.waitFor(() => expect(link.getIsConnected()).toBe(true));
});
afterEach(() => {
  link.disconnect();
  robot.stop();
});

const answers: unknown[] = [];
const upload = createFlow();
const run = () =>
  upload.run(async (step) => {
    const asking = withSeparateLink(step, (apartRobot) => apartRobot.requestUploadImage("data:image/png;base64,AAAA"));
    answers.push(await step(asking.then(({ data }) => data.success, String)));
  });
const links = (count: number) => vi.waitFor(() => expect(robot.listenerCount()).toBe(count));

test("a large message gets a separate link while it is sent, and the app's main link stays open", async () => {
  robot.manner("request_upload_image", { delayMs: 300 });
  run();
  await links(2);
  await vi.waitFor(() => expect(answers).toEqual([true]));
  await links(1);

  robot.answer("request_upload_image", undefined);
  run();
  await links(2);
  upload.stop();
  await links(1);
  expect([link.getIsConnected(), answers]).toEqual([true, [true]]);
});

test("if the robot refuses a second link, the first one stays open", async () => {
  useRobotStore.setState({ wsUrl: "ws://localhost:1" });
  answers.length = 0;
  run();
  await vi.waitFor(() => expect(answers).toEqual(["LinkError: WebSocket not connected"]));
  expect(link.getIsConnected()).toBe(true);
});
