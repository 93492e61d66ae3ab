import { vi } from "vitest";

import { useToastStore } from "@/core/overlays/toastApi";
import { useUserStore } from "@/core/useUserStore";
import { settings } from "@/platform/settings";
import { useRobotStore } from "@/robot-link";
import { link } from "@/robot-link/link";

import { testUser } from "../../../simulator/cloud/accountRecords";
import { startRobot } from "../../../simulator/robot/robot";
import { startTestCloud } from "../../../vitest.cloud";
import { fetchHubUserMimicDanceList, getManualTeachList } from "../cloud/contentApi";
import { filesOf, type HubTeachingRow, rowsOf } from "../cloud/rows";
import { addressOf } from "../storedFiles";
import { teachingsOf } from "../works/toWorkItem";
import { keyOf, type WorkItem, type WorkSource } from "../works/WorkItem";

const robotType = "HU_Q73_01";

/** A robot with its file server, which needs an address of its own, and the cloud with the test user's works. */
export async function startSimulated(address: string) {
  const cloud = await startTestCloud();
  const robot = await startRobot(address, 5000);
  Object.assign(settings, { robotAddress: address });
  for (const { files } of cloud.content.works) {
    for (const name of files.keys()) {
      if (name.endsWith(".mp3")) files.set(name, { type: "audio/mpeg", read: () => Buffer.from(`♪ ${name}`) });
    }
  }
  keepFilesInMemory();
  useUserStore.getState().setUser(testUser);
  useRobotStore.setState({ wsUrl: `ws://${address}:5000` });
  return {
    cloud,
    robot,
    async connect() {
      link.connect(`ws://${address}:5000`);
      await vi.waitFor(() => {
        if (!useRobotStore.getState().robot.battery) throw new Error("The robot has not reported yet");
      });
    },
    stop() {
      link.disconnect();
      robot.stop();
      cloud.stop();
    },
  };
}

/** One work of each kind, with file addresses that hold. */
export async function worksOfAllKinds(): Promise<Record<WorkSource, WorkItem>> {
  const work = (source: WorkSource, id: string, fields: Partial<WorkItem>) =>
    ({ key: keyOf(source, id), id, source, name: id, duration: "", ...fields }) satisfies WorkItem;
  const dances = await fetchHubUserMimicDanceList({ robotType, userId: testUser.phonenumber });
  const imitation = dances.find(({ item }) => item?.dance_name === "HelloAll")!;
  const [teaching] = teachingsOf(rowsOf<HubTeachingRow>(await getManualTeachList(robotType))).slice(-1);
  return {
    official: work("official", "3", { name: "Cheer", rcMapping: "cheer_squad" }),
    official_action: work("official_action", "2", { name: "Bow", motionNameEn: "bow" }),
    choreography: work("choreography", "Summer-Party", { danceName: "Summer-Party" }),
    video_imitation: work("video_imitation", "HelloAll", {
      danceName: "HelloAll",
      actionTxtUrl: addressOf(filesOf(imitation), "action.txt"),
    }),
    manual_teach: teaching!,
  };
}

export const toastNow = () => useToastStore.getState().toast?.title;

/** The browser's private file system, which the test environment lacks. */
function keepFilesInMemory() {
  const contents = new Map<string, Blob>();
  const folder = {
    getDirectoryHandle: async () => folder,
    getFileHandle: async (name: string) => ({
      getFile: async () => contents.get(name),
      createWritable: async () => ({ write: async (content: Blob) => contents.set(name, content), close() {} }),
    }),
    removeEntry: async (name: string) => contents.delete(name),
  };
  Object.defineProperty(navigator, "storage", { value: { getDirectory: async () => folder }, configurable: true });
}
