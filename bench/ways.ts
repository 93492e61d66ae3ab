import { press } from "../e2e/steps";
import type { Touch } from "../e2e/touchScreen";
import type { RobotState } from "../simulator/robot/state";
import { editorRoute, untilWorkLoaded } from "./choreography";
import type { OpenedApp } from "./measurement";
import { finger } from "./fingers";
import { tourRoute } from "./tours";

export type AppWithTouch = OpenedApp & { touch: Touch };

/** A way to make the robot move. */
export type Way = {
  route: string;
  /** The command that starts the movement. */
  order: string;
  robot?: Partial<RobotState>;
  /** Starts the job, and confirms it if the app asks. */
  begin(run: AppWithTouch): Promise<unknown>;
  /** A finger that stays on the screen as long as the robot moves. */
  thumb?: ReturnType<typeof finger>;
  /** Whether another job can start before this one has ended: nothing covers the app, and the robot walks. */
  canBeTaken?: boolean;
  /** How the user exits this job, if not with the exit slider or the stop slider. */
  exit?(run: AppWithTouch): Promise<unknown>;
};

const confirmed =
  (button: string, yes: string) =>
  async ({ page }: AppWithTouch) => {
    await press(page, button);
    await press(page, yes);
  };
const inConsole = (tabs: string[], work: string, order: string): Way => ({
  route: "/(console)",
  order,
  async begin(run) {
    for (const name of tabs) await run.page.getByRole("tab", { name }).click();
    await press(run.page, work);
    await confirmed("Try on Robot", "OK")(run);
  },
});
const posture = (type: "turnOn" | "turnOff", posture: string, order: string): Way => ({
  route: `/(initialization)?type=${type}&posture=${posture}`,
  order,
  robot: { robot_status: type === "turnOn" ? "LieDown" : "Walk" },
  begin: ({ page }) => press(page, type === "turnOn" ? "Start" : "Store"),
});

const thumb = finger(2, 225, 570);

/** Makes the robot walk the route of a tour. */
const guiding = (order: string, begin: Way["begin"]): Way => ({
  route: tourRoute,
  order,
  canBeTaken: true,
  begin,
  async exit({ page }) {
    await press(page, "Stop");
    await page.getByRole("alertdialog").getByRole("button", { name: "Stop" }).click();
  },
});

export const ways: Record<string, Way> = {
  "a dance": inConsole([], "Disco Fever", "request_dance"),
  "a motion": inConsole(["Actions"], "Take a Bow", "request_action_sync"),
  "an own dance": inConsole(["Mine"], "Lilys-Birthday", "request_action_sync"),
  "an own imitation": inConsole(["Mine", "Video to Motion"], "HelloAll", "request_enter_videomimic"),
  "a taught motion": inConsole(["Mine", "Motion Teaching"], "PourTea", "request_playback_trajectory"),
  "a choreography on trial": {
    route: editorRoute("Summer-Party"),
    order: "request_action_sync",
    async begin(run) {
      await untilWorkLoaded(run.page);
      await confirmed("Try on Robot", "Confirm")(run);
    },
  },
  "an imitation on trial": {
    route: "/(creation)/imitate",
    order: "request_enter_videomimic",
    async begin(run) {
      await run.page.getByRole("button", { name: "Close" }).last().click();
      await confirmed("Try on Robot", "OK")(run);
    },
  },
  "a taught motion on trial": {
    route: "/(creation)",
    order: "request_playback_trajectory",
    async begin(run) {
      const { page } = run;
      await press(page, "Motion Teaching");
      await press(page, "Start Teaching");
      await press(page, "Record");
      await page.getByText("Frame saved").waitFor();
      await press(page, "Finish");
      await press(page, "Confirm");
      await page.getByText("Teaching recording completed").waitFor();
      await confirmed("Try on Robot", "Confirm")(run);
    },
  },
  "a task from its editor": {
    route: `/SmartTask?mode=edit&href=${encodeURIComponent("Welcome the guests")}`,
    order: "request_workflow_run",
    canBeTaken: true,
    begin: confirmed("Try on Robot", "Start Now"),
  },
  "a task from the console": {
    route: "/(console)",
    order: "request_workflow_task_run",
    robot: { robot_status: "IkStand" },
    async begin(run) {
      await run.page.getByRole("tab", { name: "Automations" }).click();
      await confirmed("Trigger Manually", "OK")(run);
    },
  },
  "a tour": guiding("request_start_task", async ({ page }) => press(page, "Start")),
  "a tour that goes on": guiding("request_continue_task", async ({ page }) => {
    for (const name of ["Start", "Pause", "Resume"]) await press(page, name);
  }),
  "lying down for low power": {
    route: "/home",
    order: "request_enter_low_power",
    async begin({ page, robot }) {
      await page.getByText("86%").waitFor();
      robot.promptLowPower();
      await press(page, "OK");
    },
  },
  "getting up": posture("turnOn", "lying", "request_standup"),
  "getting up in its sling": posture("turnOn", "lifting", "request_standup"),
  "getting up in its box": posture("turnOn", "box", "request_standup"),
  "lying down": posture("turnOff", "lying", "request_lie_down"),
  "sitting down in its box": posture("turnOff", "box", "request_from_stand_to_sit"),
  "a calibration": {
    route: "/(config)",
    order: "request_calibrate",
    async begin({ page }) {
      await page.getByRole("tab", { name: "Calibration" }).click();
      await press(page, "Start Calibration");
    },
  },
  "the remote": {
    route: "/home",
    order: "request_set_walk_vel",
    canBeTaken: true,
    thumb,
    async begin({ page, touch }) {
      // The battery level appears with the robot's first report.
      await page.getByText("86%").waitFor();
      await press(page, "Remote");
      await page.getByText("Current Robot Status").waitFor();
      await touch("touchStart", thumb);
    },
    exit: ({ touch }) => touch("touchEnd"),
  },
};
