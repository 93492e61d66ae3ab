import { ownerNow } from "@/content/ownerNow";
import { uploadToCpyparty } from "@/content/robot-files/directUpload";
import { actionsOnRobot, nameOnRobot } from "@/content/robot-files/nameOnRobot";
import { robotFiles } from "@/content/robot-files/robotFiles";
import { EXTENSION, resolveUriToLocalFileForCpypartyUpload } from "@/content/robot-files/soundFiles";
import { copyImitations } from "@/content/run/sequences/choreographyFiles";
import {
  fetchParsedSourceMaterial,
  getMergedItemFileUrl,
  resolveChoreographHydrateItem,
} from "@/content/works/storedWork";
import type { WorkItem } from "@/content/works/WorkItem";
import { hashString } from "@/core/hashString";
import { robotNow, useRobotStore } from "@/robot-link";

import { materialCard, type MaterialType } from "../model/materials";
import type { ActionCard } from "../model/workflow";
import { MaterialFault } from "./smartTasks";

type Cancellation = { signal: AbortSignal };
type Prepared = { type: MaterialType; params: Record<string, unknown> };

/** Copies the files of a work to the robot, and creates the card for it. */
export async function prepareMaterialNode(work: WorkItem, { signal }: Cancellation): Promise<Omit<ActionCard, "id">> {
  const { key, source, name, duration } = work;
  const { accid } = robotNow();
  const { type, params } = await prepare(work, { signal });
  const origin = source.startsWith("official") ? undefined : { key, userId: ownerNow().userId, accid };
  return { ...materialCard(type, { ...params, display_name: name, duration }), origin };
}

/** Returns the trimmed name, and throws if there is none. */
function needed(name: string | undefined, fault: string) {
  const trimmed = name?.trim();
  if (!trimmed) throw new MaterialFault(fault);
  return trimmed;
}

async function prepare(work: WorkItem, cancellation: Cancellation): Promise<Prepared> {
  const { source, id, name, rcMapping, motionNameEn, danceName = id, actionTxtUrl, teachTempFileUrl } = work;
  switch (source) {
    case "official":
      return { type: "dance_run", params: { rc_mapping: needed(rcMapping ?? danceName, "缺少舞蹈映射 ID") } };
    case "official_action":
      return { type: "action_run", params: { name: needed(motionNameEn, "缺少动作名称") } };
    case "choreography":
      return prepareChoreography(needed(danceName, "未找到舞蹈编排数据"), cancellation);
    case "video_imitation": {
      const workName = needed(danceName, "未找到视频模仿作品名");
      const address = needed(actionTxtUrl, "暂无动作数据");
      const { material } = await findWork(workName, cancellation);
      const onRobot = nameOnRobot(workName);
      await robotFiles.copyActionTxtToLocalDanceLibrary(onRobot, address, cancellation);
      const actionNames = actionsOnRobot(material.actionNames.map(String), [{ name: workName }]);
      const params = { source_material: { ...material, actionNames }, work_name: onRobot };
      return { type: "video_imitation_run", params };
    }
    case "manual_teach": {
      const address = needed(teachTempFileUrl, "示教文件不存在");
      const fileName = `${nameOnRobot(needed(id || name, "示教名称缺失").replace(/\.csv$/i, ""))}.csv`;
      await robotFiles.uploadTeachingPlaybackCsv(fileName, address, cancellation);
      return { type: "teaching_run", params: { filename: fileName } };
    }
  }
}

async function prepareChoreography(workName: string, { signal }: Cancellation): Promise<Prepared> {
  const { stored, material } = await findWork(workName, { signal });
  const actions = material.actionNames.map(String);
  const actionNames = actionsOnRobot(actions, await copyImitations(actions, { signal }));
  const { wsUrl } = useRobotStore.getState();
  const audio = [];
  for (const song of material.audio) {
    const address = needed(getMergedItemFileUrl(stored, song.file), `缺少音频文件：${song.file}`);
    // The robot keeps the songs of all works in one folder. A hash is never too long for a file name, and has no comma,
    // which would separate two songs.
    const hash = hashString(`${workName}/${song.file}`).toString(36);
    const file = nameOnRobot(hash) + (EXTENSION.exec(song.file)?.[0] ?? ".mp3");
    const { localUri, dispose } = await resolveUriToLocalFileForCpypartyUpload(address);
    try {
      signal.throwIfAborted();
      await uploadToCpyparty({ fileUri: localUri, targetFileName: file, wsUrl, signal });
    } finally {
      await dispose();
    }
    audio.push({ ...song, file });
  }
  return { type: "choreography_run", params: { source_material: { ...material, actionNames, audio } } };
}

async function findWork(workName: string, cancellation: Cancellation) {
  const { robotType, userId } = ownerNow();
  const stored = await resolveChoreographHydrateItem(robotType, workName, userId, cancellation);
  if (!stored) throw new MaterialFault("未找到该作品");
  const material = await fetchParsedSourceMaterial(stored, cancellation);
  if (!material) throw new MaterialFault("该作品缺少元数据");
  return { stored, material };
}
