import { slide, type Touch, touchScreen } from "../e2e/touchScreen";
import { pause } from "../simulator/pause";
import type { Measurement, OpenApp, OpenedApp } from "./measurement";
import { floodWithReports } from "./floodWithReports";
import { percentile } from "./percentile";

/** Touches of the left and the right pad, and of the stop slider's knob, in pixels. */
const left = { x: 225, y: 570, id: 1 };
const right = { x: 1000, y: 613, id: 2 };
const knob = { x: 1006, y: 354, id: 1 };

/** How soon commands arrive at the robot after a touch, measured with real touches in the browser. */
export async function measureDriving(open: OpenApp): Promise<Measurement[]> {
  const app = await open("/home");
  const touch = await touchScreen(app.page);
  const arrivals = listen(app);
  // The battery level appears with the robot's first report.
  await app.page.getByText("86%").waitFor();
  await app.page.getByRole("button", { name: "Remote" }).click();
  await app.page.getByText("Current Robot Status").waitFor();
  await pause(1_000);
  const measurements = [
    ...(await measureTouches(arrivals, touch)),
    ...(await measureStream(app, arrivals, touch)),
    await measureStops(app, arrivals, touch),
    await measureLoops(app),
  ];
  await app.close();
  return measurements;
}

type Arrival = { at: number; title: string; isZero: boolean };

/** Records every command to move or to stop, with the time of its arrival. */
function listen({ robot }: OpenedApp) {
  const arrivals: Arrival[] = [];
  for (const title of ["request_set_walk_vel", "request_damping"]) {
    robot.answer(title, ({ x, y, yaw }) => {
      arrivals.push({ at: performance.now(), title, isZero: !x && !y && !yaw });
      return title === "request_damping" ? { result: "fail" } : undefined;
    });
  }
  return arrivals;
}

async function measureTouches(arrivals: Arrival[], touch: Touch): Promise<Measurement[]> {
  const starts: number[] = [];
  const ends: number[] = [];
  for (let i = 0; i < 40; i++) {
    arrivals.length = 0;
    const down = performance.now();
    await touch("touchStart", left);
    await pause(200 + i);
    const up = performance.now();
    await touch("touchEnd");
    await pause(200);
    starts.push((arrivals[0]?.at ?? Infinity) - down);
    ends.push((arrivals.find(({ isZero }) => isZero)?.at ?? Infinity) - up);
  }
  return [
    {
      name: "Time from a touch on the remote to the first driving command, 95 %",
      value: percentile(starts, 0.95),
      limit: 100,
      unit: "ms",
    },
    {
      name: "Time from lifting the finger to the command to stand still, 95 %",
      value: percentile(ends, 0.95),
      limit: 50,
      unit: "ms",
    },
  ];
}

async function measureStream(app: OpenedApp, arrivals: Arrival[], touch: Touch): Promise<Measurement[]> {
  await touch("touchStart", left);
  await touch("touchStart", left, right);
  await pause(500);
  arrivals.length = 0;
  await floodWithReports(app, 100, 60);
  const times = arrivals.map(({ at }) => at);
  await touch("touchEnd");
  const gaps = times.slice(1).map((at, i) => at - times[i]!);
  return [
    {
      name: "Time between two driving commands while the robot reports 100 times a second, 99 %",
      value: percentile(gaps, 0.99),
      limit: 75,
      unit: "ms",
    },
    {
      name: "The longest time between two of these driving commands",
      value: percentile(gaps, 1),
      limit: 100,
      unit: "ms",
    },
  ];
}

async function measureStops({ page }: OpenedApp, arrivals: Arrival[], touch: Touch): Promise<Measurement> {
  const delays: number[] = [];
  for (let i = 0; i < 20; i++) {
    arrivals.length = 0;
    const up = await slide(touch, knob, 230);
    await page.getByText("Failed to activate E-Stop").waitFor();
    await pause(300);
    delays.push((arrivals[0]?.at ?? Infinity) - up);
  }
  return {
    name: "Time from the release of the stop slider to the stop command, 95 %",
    value: percentile(delays, 0.95),
    limit: 50,
    unit: "ms",
  };
}

/** The animated dots of a run must not stand still while the app is busy. */
async function measureLoops({ page, robot }: OpenedApp): Promise<Measurement> {
  robot.change({ controller_sequence_state: "running", current_state: "Menu" });
  await page.getByText("Running on Robot").waitFor();
  await pause(1_000);
  const devTools = await page.context().newCDPSession(page);
  const pictures = new Set<string>();
  devTools.on("Page.screencastFrame", ({ data, sessionId }) => {
    pictures.add(data);
    // A picture may still arrive after the page was closed.
    devTools.send("Page.screencastFrameAck", { sessionId }).catch(() => {});
  });
  await devTools.send("Page.startScreencast", { format: "jpeg", maxWidth: 640 });
  await pause(500);
  const isBusy = page.evaluate(() => {
    const end = performance.now() + 200;
    while (performance.now() < end);
  });
  await pause(20);
  pictures.clear();
  await isBusy;
  return {
    name: "Steps of the waiting animation while the app is busy for 200 ms",
    value: pictures.size,
    limit: 2,
    isAtLeast: true,
    unit: "",
  };
}
