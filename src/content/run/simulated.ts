import { Blob } from "node:buffer";

import { useToastStore } from "@/core/overlays/toastApi";
import { until } from "@/core/until";
import { useUserStore } from "@/core/useUserStore";
import { ffmpeg } from "@/platform/ffmpeg";
import { files } from "@/platform/files";
import { settings } from "@/platform/settings";
import { isFree, useActivity } from "@/robot-controls/activity/useActivity";
import { exitRun } from "@/robot-controls/run/runs";
import { stopRobot } from "@/robot-controls/stop/stopRobot";
import { hasReported, useRobotStore } from "@/robot-link";
import { defaultLinkOptions } from "@/robot-link/Connection";
import { link } from "@/robot-link/link";

import { testUser } from "../../../simulator/cloud/accountRecords";
import { type SimulatedRobot, startRobot } from "../../../simulator/robot/robot";
import { ownAddress, startTestCloud } from "../../../vitest.cloud";
import { fetchHubUserMimicDanceList } from "../cloud/contentApi";
import { filesOf } from "../cloud/rows";
import { addressOf } from "../storedFiles";
import { loadTeachings } from "../works/userWorks";
import { workKeyOf, type WorkItem, type WorkSource } from "../works/WorkItem";
import { useRunningWork } from "./runWork";

export type Simulated = Awaited<ReturnType<typeof startSimulated>>;

/** Starts the cloud with the test user's works, the phone, and a robot that is ten times as fast as a real one. */
export async function startSimulated() {
  const cloud = await startTestCloud(ownAddress, 7100);
  const robot = await startRobot(ownAddress, 5000);
  robot.change({ tempo: 10, postureMs: 50 });
  Object.assign(settings, { robotAddress: ownAddress });
  keepFilesInMemory();
  useUserStore.getState().setUser(testUser);
  const wsUrl = `ws://${ownAddress}:5000`;
  useRobotStore.setState({ wsUrl });
  link.setOptions({ ...defaultLinkOptions, reconnectInterval: 50 });
  link.connect(wsUrl);
  await waitForReport();
  return {
    cloud,
    robot,
    /** The commands that the robot has received since the previous call, in a short form: "dance cheer_squad". */
    told: () =>
      robot.received
        .splice(0)
        .map(({ title, data }) => [title.replace("request_", ""), ...Object.values(data)].join(" ").trim()),
    stop() {
      link.disconnect();
      robot.stop();
      cloud.stop();
    },
  };
}

export const waitForReport = () => until(useRobotStore, hasReported);

/** Resolves when no job holds the robot, and the robot has left its mode. */
export const waitUntilFree = () => until(useActivity, isFree);

export const runningWork = () => useRunningWork.getState().work;

/** What can interrupt a run: a slider on the overlay, or a lost link. */
export const endings = {
  exit: exitRun,
  stop: stopRobot,
  async drop(robot: SimulatedRobot) {
    robot.drop();
    await until(useRobotStore, (state) => !state.robot.isConnected);
    await waitForReport();
  },
};

const robotType = "HU_Q73_01";
const work = (source: WorkSource, id: string, fields: Partial<WorkItem>): WorkItem => ({
  key: workKeyOf(source, id),
  id,
  source,
  name: id,
  duration: "",
  ...fields,
});

/** One work of each kind, with new file addresses. */
export async function fetchOneOfEachKind(teaching = "PourTea"): Promise<Record<WorkSource, WorkItem>> {
  const dances = await fetchHubUserMimicDanceList({ robotType, userId: testUser.phonenumber });
  const imitation = dances.find(({ item }) => item?.dance_name === "HelloAll")!;
  const teachings = await loadTeachings({ robotType });
  return {
    official: work("official", "3", { name: "Cheer", rcMapping: "cheer_squad" }),
    official_action: work("official_action", "2", { name: "Bow", motionNameEn: "bow" }),
    choreography: work("choreography", "Summer-Party", { danceName: "Summer-Party" }),
    video_imitation: work("video_imitation", "HelloAll", {
      danceName: "HelloAll",
      actionTxtUrl: addressOf(filesOf(imitation), "action.txt"),
    }),
    manual_teach: teachings.find(({ id }) => id === teaching)!,
  };
}

/** The commands that the robot receives in a successful run of these works. */
export const commands: Record<WorkSource, string[]> = {
  official: ["set_motion_engine 1", "dance cheer_squad", "set_motion_engine 0"],
  official_action: ["action_sync bow", "set_motion_engine 0"],
  choreography: ["action_sync disco_fever,HelloAll,bow bright_morning_2s-14s.mp3,night_drive.mp3", "set_walk_mode"],
  video_imitation: ["enter_videomimic", "set_walk_mode"],
  manual_teach: ["enter_teaching", "playback_trajectory temp_teach.csv", "stop_teaching"],
};

export const toastNow = () => useToastStore.getState().toast?.title;

/**
 * Replaces the browser's private file system and ffmpeg, which the test environment lacks. Songs are copied, but not
 * cut.
 */
export function keepFilesInMemory() {
  ffmpeg.run = (args) => files.copy(args[args.indexOf("-i") + 1]!, args.at(-1)!);
  const contents = new Map<string, Blob>();
  const folder = {
    getDirectoryHandle: async () => folder,
    getFileHandle: async (name: string) => ({
      getFile: async () => contents.get(name),
      createWritable: async () => ({
        write: async (content: Blob | string | Uint8Array<ArrayBuffer>) => contents.set(name, new Blob([content])),
        close() {},
      }),
    }),
    removeEntry: async (name: string) => contents.delete(name),
  };
  Object.defineProperty(navigator, "storage", { value: { getDirectory: async () => folder }, configurable: true });
}
