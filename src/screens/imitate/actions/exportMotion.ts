import { exportToDanceLibrary } from "@/content/cloud/contentApi";
import { untilCleanedUp } from "@/content/export/cleanUps";
import { findOwnWork } from "@/content/export/findOwnWork";
import { storeWork } from "@/content/export/storeWork";
import { loadOfficialLibrary } from "@/content/lists/loadOfficialWorks";
import { robotFiles } from "@/content/robot-files/robotFiles";
import { fetchStoredText } from "@/content/storedFiles";
import { serializeSourceMaterial, SOURCE_MATERIAL_FILE } from "@/content/works/sourceMaterial";
import { files } from "@/platform/files";
import { inTime } from "@/platform/inTime";
import { robotNow } from "@/robot-link";
import { i18n } from "@/texts";

import type { GenerateRecord } from "../records/GenerateRecord";

/**
 * In milliseconds. A download may take as long as an upload, but a cloud that stops answering must not block the screen
 * for ever.
 */
const DOWNLOAD_TIMEOUT_MS = 180_000;

/** The addresses of the local copies that are uploaded. */
type Parts = { film: string; action?: string };

/**
 * Stores a motion as a work of the user, with its film and its description. Everything is downloaded before the first
 * upload, so that no error page is ever stored as a motion.
 */
export async function exportMotion(record: GenerateRecord, name: string, robotType: string) {
  if (await isOfficial(name, robotType)) throw new Error(i18n.t("imitate.officialName"));
  const { task_id, actionTxtUrl } = record;
  const folder = `${files.cacheFolder}export-${Date.now()}/`;
  const uploads: Promise<unknown>[] = [];
  const untilSent = () => Promise.allSettled(uploads);

  try {
    await files.makeFolder(folder);
    const parts = await fetchParts(folder, record);
    const store = async (workName: string) => {
      const material = await writeMaterial(folder, record, workName);
      const started = startUploads(record, workName, robotType, { ...parts, material });
      uploads.push(...started);
      await Promise.all(started);
    };
    await untilCleanedUp();
    const replaces = !!(await findOwnWork(name, robotType, { silent: true }));
    await storeWork({ work: task_id, name, robotType, replaces, store, untilSent });
  } finally {
    // If one upload fails, the user is told at once, but the other uploads still need their files.
    void untilSent()
      .then(() => files.remove(folder))
      .catch(() => {});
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

function startUploads(
  { duration_sec: durationSeconds }: GenerateRecord,
  name: string,
  robotType: string,
  { film, action, material }: Parts & { material?: string },
) {
  const store = (address: string, type: string, fileName: string, options = {}) =>
    exportToDanceLibrary(name, robotType, { address, type, name: fileName }, { ...options, overwrite: true });
  return [
    store(film, "video/mp4", `${name}.mp4`, { filePath: `${name}.mp4`, durationSeconds }),
    ...(action ? [store(action, "text/plain", `${name}.txt`)] : []),
    ...(material ? [store(material, "text/plain", SOURCE_MATERIAL_FILE, { filePath: SOURCE_MATERIAL_FILE })] : []),
  ];
}

async function write(address: string, text: string) {
  await files.write(address, new TextEncoder().encode(text));
  return address;
}

async function fetchParts(folder: string, { video = "", actionTxtUrl }: GenerateRecord): Promise<Parts> {
  const film = `${folder}film.mp4`;
  const [, motion] = await Promise.all([
    fetchFilm(video, film),
    actionTxtUrl ? fetchStoredText(actionTxtUrl) : undefined,
  ]);
  return { film, action: motion && (await write(`${folder}action.txt`, motion)) };
}

async function fetchFilm(address: string, to: string) {
  const film = await inTime(
    files.download(address, to).then(() => files.info(to)),
    DOWNLOAD_TIMEOUT_MS,
  );
  if (!film?.size) throw new Error();
}

/** Writes the description. The work can be stored without it. */
function writeMaterial(folder: string, { duration_sec: timelineDurationSec = 0 }: GenerateRecord, name: string) {
  const material = serializeSourceMaterial({
    version: 1,
    actionNames: [name],
    video: [{ file: `${name}.mp4`, displayLabel: name, timelineDurationSec }],
    audio: [],
  });
  return write(folder + SOURCE_MATERIAL_FILE, material).catch((error) => {
    console.warn("[imitate] no source_material.txt", error);
    return undefined;
  });
}
