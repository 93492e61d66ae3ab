import { loopbackNetworkOf, startFleet } from "../../simulator/fleet";
import type { WorkLink } from "../../src/screens/swarm/tasks/useSwarmTaskStore";
import { common } from "../../src/texts/common";
import { swarm } from "../../src/texts/swarm";
import { type App, fill, type Scene, type Scenes } from "./scene";

const { executeDevice, taskModal } = swarm;

type Row = [name: string, work: string, source: WorkLink["workSource"], devices: string[]];
const five = ["HU_Q73_01_001", "HU_Q73_01_007", "HU_W84_01_014", "HU_Q73_01_012", "HU_Q74_01_022"];
const rows: Row[] = [
  ["SpringGala2027", "Lanterns over the River (finale, 3 min, with all the lanterns lit)", "choreography", five],
  ["LobbyWelcome", "Wave", "official_action", five.slice(0, 2)],
  ["晨间热身", "云手", "official_dance", []],
];

/** Stores tasks on the tablet, and starts the robots in its network. */
async function prepare({ page, cloud }: App, count = 5) {
  const tasks = rows.map(([name, workName, workSource, devices], i) => {
    const time = `2026-12-${30 - i}T18:42:07.000Z`;
    const work = { workId: name, workName, workMapping: "disco_fever", workSource, workActionNames: ["disco_fever"] };
    return { id: `task-${i}`, name, ...work, devices, createdAt: time, updatedAt: time };
  });
  await page.addInitScript(
    (text) => localStorage.setItem("swarm-task-storage", text),
    JSON.stringify({ state: { tasks } }),
  );
  const fleet = await startFleet(cloud, { count });
  page.once("close", fleet.stop);
  return fleet;
}
/** Two of the robots are dancing, as if the app had started them before a restart. */
async function prepareRestart(app: App) {
  const { robots } = await prepare(app);
  const network = loopbackNetworkOf(new URL(app.cloud.address).hostname);
  const started = robots.slice(0, 2).map((robot, i) => {
    robot.change({ robot_status: "Menu", controller_sequence_state: "running" });
    return { ip: `${network}.${i + 1}`, accid: robot.state.accid, state: "moving" };
  });
  await app.page.addInitScript(
    (text) => localStorage.setItem("started-robots-storage", text),
    JSON.stringify({ state: { robots: started } }),
  );
}
const scene = (route: string, steps: Scene["steps"] = async () => {}): Scene => ({ route, steps, prepare });
const robots = (steps: Scene["steps"] = async () => {}) =>
  scene("executeDevice?taskId=task-0", async (app) => {
    await app.page.getByRole("checkbox").first().waitFor({ timeout: 15_000 });
    await steps(app);
  });
const run = async ({ press }: App) => {
  await press(swarm.common.executeTask);
  await press(executeDevice.safetyConfirm);
};

export const swarmScenes: Scenes = {
  "swarm-entry": { route: "(swarm)", steps: async () => {} },
  "swarm-tasks": scene("(swarm)"),
  "swarm-menu": scene("swarmTaskList", ({ press }) => press(/^(Edit|编辑) LobbyWelcome$/)),
  "swarm-new-task": scene("swarmTaskList", async ({ press, page }) => {
    await press(swarm.common.createNewTask);
    await page.getByRole("alertdialog").getByRole("textbox").fill("Spring Gala");
    await press(common.save);
  }),
  "swarm-works": scene("swarmTaskList", async ({ press }) => {
    await press(swarm.common.createNewTask);
    await press(new RegExp(`^(${taskModal.linkedWork.join("|")})`));
  }),
  "swarm-works-none": scene("swarmTaskList", async ({ press, page }) => {
    await press(swarm.common.createNewTask);
    await press(new RegExp(`^(${taskModal.linkedWork.join("|")})`));
    await page
      .getByPlaceholder(new RegExp(`^(${common.searchPlaceholder.join("|")})$`))
      .last()
      .fill("Swan Lake");
  }),
  "swarm-devices": scene("swarmTaskList", ({ page }) => page.getByRole("link").nth(1).click()),
  "swarm-exit": scene("swarmTaskList", ({ press }) => press(common.rooms.multiMachine)),
  "swarm-robots": robots(async ({ page }) => page.getByRole("checkbox").last().click()),
  "swarm-no-robots": {
    ...scene("executeDevice?taskId=task-0", ({ page }) =>
      page.getByText(new RegExp(executeDevice.noConnectableRobots.join("|"))).waitFor(),
    ),
    prepare: (app) => prepare(app, 0),
  },
  "swarm-safety": robots(({ press }) => press(swarm.common.executeTask)),
  "swarm-sync-help": robots(({ press }) => press(executeDevice.syncHelpEntry)),
  "swarm-low-battery": {
    ...robots(run),
    prepare: async (app) => (await prepare(app)).robots[2]!.change({ battery: "18" }),
  },
  "swarm-checking": {
    ...robots(run),
    prepare: async (app) => (await prepare(app)).robots[2]!.change({ reports: "noBattery" }),
  },
  "swarm-running": robots(async (app) => {
    await run(app);
    await app.page.getByRole("slider").waitFor({ timeout: 15_000 });
  }),
  "swarm-failed": {
    ...robots(async (app) => {
      await run(app);
      await app.page.getByText(new RegExp(swarm.running.executionFailedTitle.join("|"))).waitFor({ timeout: 30_000 });
    }),
    prepare: async (app) => (await prepare(app)).robots.forEach((robot) => robot.change({ tempo: 50 })),
  },
  "swarm-completed": scene("swarmCompleted?taskId=task-0"),
  "swarm-wifi": scene("networkSettings?taskId=task-0"),
  "swarm-wifi-password": scene("networkSettings?taskId=task-0", async ({ page, press }) => {
    await press(/^Office/);
    await fill(page, "secret12");
  }),
  "swarm-wifi-robots": scene("networkSettings?taskId=task-0", async ({ page, press, cloud }) => {
    cloud.phone.joining = "never";
    await press(/^Office/);
    await fill(page, "secret12");
    await press(common.components.networkSettings.connect);
    await press(swarm.wifiConfiguration.startConnect);
  }),
  "swarm-wifi-failed": scene("networkSettings?taskId=task-1", async ({ page, press, cloud }) => {
    cloud.phone.joining = "fails";
    await press(/^Office/);
    await fill(page, "secret12");
    await press(common.components.networkSettings.connect);
    await press(swarm.wifiConfiguration.startConnect);
    await page
      .getByText(new RegExp(swarm.wifiCompletion.configFailed.join("|")))
      .first()
      .waitFor();
  }),
  "swarm-restarted": {
    route: "home",
    prepare: prepareRestart,
    steps: ({ page }) => page.getByRole("slider").last().waitFor(),
  },
  "swarm-console": scene("swarmTemp", async ({ page, press }) => {
    await press(swarm.temp.scanDevices);
    await page.getByText("HU_Q73_01_001").waitFor({ timeout: 15_000 });
    await press(common.refresh);
  }),
};
