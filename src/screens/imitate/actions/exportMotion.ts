import { exportToDanceLibrary } from "@/content/cloud/contentApi";
import { robotFiles } from "@/content/robot-files/robotFiles";
import { serializeSourceMaterial, SOURCE_MATERIAL_FILE } from "@/content/works/sourceMaterial";
import { files } from "@/platform/files";
import { robotNow } from "@/robot-link";

import type { GenerateRecord } from "../records/GenerateRecord";

/**
 * Stores a motion as a work of the user, with its video and its description. The files of a work with the same name are
 * replaced. The robot gets a copy of the motion.
 */
export async function exportMotion(record: GenerateRecord, name: string, robotType: string) {
  const { video = "", actionTxtUrl, duration_sec: durationSeconds } = record;
  const videoFile = `${name}.mp4`;
  const store = (file: { address: string; type: string; name: string }, options = {}) =>
    exportToDanceLibrary(name, robotType, file, { overwrite: true, ...options });

  async function storeDescription() {
    const address = `${files.cacheFolder}source_material-${Date.now()}.txt`;
    const text = describe(name, durationSeconds);
    try {
      await files.write(address, new TextEncoder().encode(text));
    } catch (error) {
      return console.warn("[imitate] the motion is stored without its description", error);
    }
    const file = { address, type: "text/plain", name: SOURCE_MATERIAL_FILE };
    await store(file, { filePath: SOURCE_MATERIAL_FILE }).finally(() => files.remove(address).catch(() => {}));
  }

  await Promise.all([
    store({ address: video, type: "video/mp4", name: videoFile }, { filePath: videoFile, durationSeconds }),
    actionTxtUrl && store({ address: actionTxtUrl, type: "text/plain", name: `${name}.txt` }),
    storeDescription(),
  ]);
  if (actionTxtUrl && robotNow().isConnected) {
    await robotFiles
      .copyActionTxtToLocalDanceLibrary(name, actionTxtUrl, { silent: true })
      .catch((error) => console.warn("[imitate] the motion was not copied to the robot", error));
  }
}

const describe = (name: string, timelineDurationSec = 0) =>
  serializeSourceMaterial({
    version: 1,
    actionNames: [name],
    video: [{ file: `${name}.mp4`, displayLabel: name, timelineDurationSec }],
    audio: [],
  });
