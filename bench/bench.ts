import { spawn, spawnSync } from "node:child_process";

import { chromium } from "@playwright/test";

import { findChromium } from "../e2e/findChromium";
import { browserArgs, signIn } from "../e2e/simulated";
import { startCloud } from "../simulator/cloud/cloud";
import { startRobot } from "../simulator/robot/robot";
import { measureChoreography } from "./choreography";
import { measureCreation } from "./creation";
import { measureCuts } from "./cuts";
import { measureDriving } from "./driving";
import { type Measurement, isWithinLimit, type OpenApp } from "./measurement";
import { measureFleet } from "./fleet";
import { measureImitation } from "./imitate";
import { measureKnowledge } from "./knowledge";
import { measureLink } from "./link";
import { measureMoves } from "./moves";
import { measurePreviews } from "./previews";
import { measureRandom } from "./random";
import { measureStart } from "./start";
import { measureTalk } from "./talk";
import { measureTasks } from "./tasks";
import { measureTours } from "./tours";
import { measureTutorials } from "./tutorials";
import { measureWorks } from "./works";

const port = 8110;
const measures: Record<string, (open: OpenApp) => Promise<Measurement[]>> = {
  start: measureStart,
  driving: measureDriving,
  link: measureLink,
  cuts: measureCuts,
  previews: measurePreviews,
  works: measureWorks,
  tasks: measureTasks,
  talk: measureTalk,
  choreography: measureChoreography,
  creation: measureCreation,
  imitate: measureImitation,
  knowledge: measureKnowledge,
  tours: measureTours,
  moves: measureMoves,
  random: measureRandom,
  fleet: measureFleet,
  tutorials: measureTutorials,
};

/**
 * `npm run bench` measures everything, `npm run bench link` one part. APP is the address of a server that is already
 * running.
 */
async function bench(names: string[]) {
  const unknown = names.filter((name) => !(name in measures));
  if (unknown.length) throw new Error(`No bench is called ${unknown.join()}, only ${Object.keys(measures).join()}`);
  let server: ReturnType<typeof serveExport> | undefined;
  /** Resolves to the address of the app, which is built when the first measure opens it. */
  async function serve() {
    if (process.env.APP) return process.env.APP;
    await (server ??= serveExport());
    return `http://localhost:${port}`;
  }
  let isGood = true;
  try {
    for (const [name, measure] of Object.entries(measures)) {
      if (names.length && !names.includes(name)) continue;
      for (const measurement of await measure(async (route, robotAddress) =>
        open(await serve(), route, robotAddress),
      )) {
        isGood &&= isWithinLimit(measurement);
        console.log(lineOf(measurement));
      }
    }
  } finally {
    (await server)?.kill();
  }
  process.exit(isGood ? 0 : 1);
}

function lineOf(measurement: Measurement) {
  const { name, value, limit, isAtLeast, unit } = measurement;
  const mark = isWithinLimit(measurement) ? "ok  " : "FAIL";
  return `${mark} ${name}: ${Math.round(value * 10) / 10} ${unit} (${isAtLeast ? "at least" : "at most"} ${limit})`;
}

async function serveExport() {
  const env = { ...process.env, EXPO_NO_DOTENV: "1" };
  const { status } = spawnSync("expo", ["export", "-p", "web", "--output-dir", "dist-bench"], {
    env,
    stdio: "inherit",
  });
  if (status) process.exit(status);
  const server = spawn("vite", ["preview", "--outDir", "dist-bench", "--port", String(port), "--strictPort"]);
  await new Promise((resolve) => server.stdout.once("data", resolve));
  return server;
}

async function open(address: string, route = "/home", robotAddress = "127.0.0.10") {
  const cloud = await startCloud(robotAddress);
  const robot = await startRobot(robotAddress, 5000, cloud.address);
  const browser = await chromium.launch({ executablePath: findChromium(), args: browserArgs(robotAddress) });
  const context = await browser.newContext({
    viewport: { width: 1280, height: 800 },
    hasTouch: true,
    ignoreHTTPSErrors: true,
  });
  const page = await context.newPage();
  // The page needs `__name`, because `tsx` adds calls of this function to all others.
  await page.addInitScript("globalThis.__name = (value) => value");
  await signIn(page);
  await page.goto(address + route);
  const devTools = await context.newCDPSession(page);
  return {
    page,
    robot,
    cloud,
    slowDown: async (rate: number) => void (await devTools.send("Emulation.setCPUThrottlingRate", { rate })),
    async close() {
      await browser.close();
      robot.stop();
      cloud.stop();
    },
  };
}

void bench(process.argv.slice(2));
