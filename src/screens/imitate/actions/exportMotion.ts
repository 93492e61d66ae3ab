import { createUpload, NameTaken, untilDiscarded, type Upload } from "@/content/export/createUpload";
import { findOwnWork } from "@/content/export/findOwnWork";
import { storeWork } from "@/content/export/storeWork";
import { loadOfficialLibrary } from "@/content/lists/loadOfficialWorks";
import { robotFiles } from "@/content/robot-files/robotFiles";
import { fetchStoredText } from "@/content/storedFiles";
import { serializeSourceMaterial, SOURCE_MATERIAL_FILE } from "@/content/works/sourceMaterial";
import { RequestError } from "@/core/http/request";
import { files } from "@/platform/files";
import { withTimeout } from "@/platform/withTimeout";
import { robotNow } from "@/robot-link";
import { i18n } from "@/texts";

import type { GenerateRecord } from "../records/GenerateRecord";

/**
 * In milliseconds. A download may take as long as an upload, but a cloud that stops answering must not block the screen
 * for ever.
 */
const DOWNLOAD_TIMEOUT_MS = 180_000;

const VIDEO = "video.mp4";
const MOTION = "action.txt";

/**
 * Stores a motion as a work of the user, with its video and its description. Everything is downloaded before the first
 * upload, so that no error page is ever stored as a motion. `mayReplace`: the user agrees that a work with this name is
 * replaced.
 */
export async function exportMotion(record: GenerateRecord, name: string, robotType: string, mayReplace: boolean) {
  if (await isOfficial(name, robotType)) throw new RequestError(i18n.t("imitate.officialName"));
  await untilDiscarded();
  const replaced = await findOwnWork(name, robotType, { silent: true });
  if (replaced && !mayReplace) throw new NameTaken();
  const { task_id, actionTxtUrl } = record;
  const folder = `${files.cacheFolder}export-${Date.now()}/`;
  try {
    await files.makeFolder(folder);
    if (actionTxtUrl) await write(folder + MOTION, await fetchStoredText(actionTxtUrl));
    await fetchVideo(record, folder + VIDEO);
    const send = (upload: Upload) => sendParts(upload, folder, record);
    await storeWork({ work: task_id, upload: createUpload(name, robotType), replaced, send });
  } finally {
    files.remove(folder).catch(() => {});
  }
  if (actionTxtUrl && robotNow().isConnected) {
    await robotFiles
      .copyActionTxtToLocalDanceLibrary(name, actionTxtUrl, { silent: true })
      .catch(() => console.warn("[imitate] the motion was not copied to the robot", task_id));
  }
}

/** Whether the robot has a dance or an action with this name. It would perform that one instead of the motion. */
async function isOfficial(name: string, robotType: string) {
  const kinds = ["dances", "motions"] as const;
  const libraries = await Promise.all(kinds.map((kind) => loadOfficialLibrary(kind, robotType)));
  return libraries.flat().some(({ dance_name, motion_name }) => dance_name === name || motion_name === name);
}

async function fetchVideo({ video = "", title }: GenerateRecord, to: string) {
  const download = files.download(video, to).then(() => files.info(to));
  const info = await withTimeout(download, DOWNLOAD_TIMEOUT_MS);
  if (!info?.size) throw new RequestError(i18n.t("common.notLoaded", { name: title }));
}

/** Sends the video and the motion from the folder, and the description. */
async function sendParts(upload: Upload, folder: string, { actionTxtUrl, duration_sec }: GenerateRecord) {
  const { name } = upload;
  const video = `${name}.mp4`;
  const sendText = (file: string, fileName = file) =>
    upload.send({ address: folder + file, type: "text/plain", name: fileName }, { filePath: file });

  const options = { filePath: video, durationSeconds: duration_sec };
  await upload.send({ address: folder + VIDEO, type: "video/mp4", name: video }, options);
  if (actionTxtUrl) await sendText(MOTION, `${name}.txt`);
  const material = serializeSourceMaterial({
    version: 1,
    actionNames: [name],
    video: [{ file: video, displayLabel: name, timelineDurationSec: duration_sec ?? 0 }],
    audio: [],
  });
  try {
    await write(folder + SOURCE_MATERIAL_FILE, material);
  } catch (error) {
    return console.warn("[imitate] stored without source_material.txt", error);
  }
  await sendText(SOURCE_MATERIAL_FILE);
}

const write = (address: string, text: string) => files.write(address, new TextEncoder().encode(text));
