import { exportToDanceLibrary } from "@/content/cloud/contentApi";
import { robotFiles } from "@/content/robot-files/robotFiles";
import { fetchStoredText } from "@/content/storedFiles";
import { serializeSourceMaterial, SOURCE_MATERIAL_FILE } from "@/content/works/sourceMaterial";
import { RequestError } from "@/core/http/request";
import { files } from "@/platform/files";
import { succeeds } from "@/platform/succeeds";
import { withTimeout } from "@/platform/withTimeout";
import { robotNow } from "@/robot-link";
import { i18n } from "@/texts";

import type { GenerateRecord } from "../records/GenerateRecord";

/**
 * In milliseconds. A download may take as long as an upload, but a cloud that stops answering must not block the screen
 * for ever.
 */
const DOWNLOAD_TIMEOUT_MS = 180_000;

const MOTION_FILE = "action.txt";

/**
 * Stores a motion as a work of the user, with its video and its description. The files of an imitation with the same name
 * are replaced. Everything is downloaded before the first upload, so that no error page is ever stored as a motion.
 */
export async function exportMotion(record: GenerateRecord, name: string, robotType: string) {
  const { task_id, actionTxtUrl, duration_sec: durationSeconds } = record;
  const folder = `${files.cacheFolder}export-${Date.now()}/`;
  const video = `${name}.mp4`;
  const uploads: Promise<unknown>[] = [];
  const store = (file: string, type: string, fileName = file, duration?: number) => {
    const options = { filePath: file, overwrite: true, durationSeconds: duration };
    uploads.push(exportToDanceLibrary(name, robotType, { address: folder + file, type, name: fileName }, options));
  };
  try {
    await files.makeFolder(folder);
    if (actionTxtUrl) await write(folder + MOTION_FILE, await fetchStoredText(actionTxtUrl));
    await fetchVideo(record, folder + video);
    const isDescribed = await succeeds(write(folder + SOURCE_MATERIAL_FILE, describe(name, durationSeconds)));

    store(video, "video/mp4", video, durationSeconds);
    if (actionTxtUrl) store(MOTION_FILE, "text/plain", `${name}.txt`);
    if (isDescribed) store(SOURCE_MATERIAL_FILE, "text/plain");
    await Promise.all(uploads);
  } finally {
    // If one upload fails, the others still need their files.
    void Promise.allSettled(uploads)
      .then(() => files.remove(folder))
      .catch(() => {});
  }
  if (actionTxtUrl && robotNow().isConnected) {
    await robotFiles
      .copyActionTxtToLocalDanceLibrary(name, actionTxtUrl, { silent: true })
      .catch(() => console.warn("[imitate] the motion was not copied to the robot", task_id));
  }
}

async function fetchVideo({ video = "", title }: GenerateRecord, to: string) {
  const download = files.download(video, to).then(() => files.info(to));
  const info = await withTimeout(download, DOWNLOAD_TIMEOUT_MS);
  if (!info?.size) throw new RequestError(i18n.t("common.notLoaded", { name: title }));
}

const describe = (name: string, timelineDurationSec = 0) =>
  serializeSourceMaterial({
    version: 1,
    actionNames: [name],
    video: [{ file: `${name}.mp4`, displayLabel: name, timelineDurationSec }],
    audio: [],
  });

const write = (address: string, text: string) => files.write(address, new TextEncoder().encode(text));
