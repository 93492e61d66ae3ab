import { exportToDanceLibrary } from "@/content/cloud/contentApi";
import { robotNow } from "@/content/run/Run";
import { robotFiles } from "@/content/robot-files/robotFiles";
import { fetchStoredText } from "@/content/storedFiles";
import { serializeSourceMaterial, SOURCE_MATERIAL_FILE } from "@/content/works/sourceMaterial";
import { files } from "@/platform/files";
import { inTime } from "@/platform/inTime";

import type { GenerateRecord } from "../records/GenerateRecord";

/** A cloud that goes silent must not cover the screen for ever. */
const FILM_PATIENCE = 60_000;

/** Where the parts of an export lie until they have gone out. */
type Parts = { film: string; action?: string; material?: string };

/**
 * Stores a motion as a work of the user's: its film, the motion itself and what it is made of. All is fetched before
 * anything goes out, so that no error page is ever stored as a motion.
 */
export async function exportMotion(record: GenerateRecord, name: string, robotType: string) {
  const { actionTxtUrl, duration_sec: durationSeconds } = record;
  const folder = `${files.cacheFolder}export-${Date.now()}/`;
  const clean = () => files.remove(folder).catch(() => {});
  await files.makeFolder(folder);
  const { film, action, material } = await fetchParts(folder, record, name).catch(async (error) => {
    await clean();
    throw error;
  });

  const store = (
    address: string,
    type: string,
    fileName: string,
    options: { filePath?: string; durationSeconds?: number },
  ) => exportToDanceLibrary(name, robotType, { address, type, name: fileName }, { ...options, overwrite: true });
  const uploads = [
    store(film, "video/mp4", `${name}.mp4`, { filePath: `${name}.mp4`, durationSeconds }),
    ...(action ? [store(action, "text/plain", `${name}.txt`, {})] : []),
    ...(material ? [store(material, "text/plain", SOURCE_MATERIAL_FILE, { filePath: SOURCE_MATERIAL_FILE })] : []),
  ];
  // One that fails is told at once; the others still need their files.
  void Promise.allSettled(uploads).then(clean);
  await Promise.all(uploads);
  if (actionTxtUrl && robotNow().isConnected) {
    await robotFiles
      .copyActionTxtToLocalDanceLibrary(name, actionTxtUrl, { silent: true })
      .catch(() => console.warn("同步动作文件到本地失败", record.task_id));
  }
}

async function fetchParts(folder: string, record: GenerateRecord, name: string): Promise<Parts> {
  const { video = "", actionTxtUrl, duration_sec: timelineDurationSec = 0 } = record;
  const film = `${folder}film.mp4`;
  const [, motion] = await Promise.all([
    fetchFilm(video, film),
    actionTxtUrl ? fetchStoredText(actionTxtUrl) : undefined,
  ]);
  const write = async (file: string, text: string) => {
    await files.write(folder + file, new TextEncoder().encode(text));
    return folder + file;
  };
  const material = serializeSourceMaterial({
    version: 1,
    actionNames: [name],
    video: [{ file: `${name}.mp4`, displayLabel: name, timelineDurationSec }],
    audio: [],
  });
  return {
    film,
    action: motion && (await write("action.txt", motion)),
    material: await write(SOURCE_MATERIAL_FILE, material).catch((error) => {
      console.warn("生成 source_material.txt 失败", error);
      return undefined;
    }),
  };
}

async function fetchFilm(address: string, to: string) {
  const film = await inTime(
    files.download(address, to).then(() => files.info(to)),
    FILM_PATIENCE,
  );
  if (!film?.size) throw new Error();
}
