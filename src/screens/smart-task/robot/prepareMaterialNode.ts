import { ownerNow } from "@/content/ownerNow";
import { uploadToCpyparty } from "@/content/robot-files/directUpload";
import { robotFiles } from "@/content/robot-files/robotFiles";
import { resolveUriToLocalFileForCpypartyUpload } from "@/content/robot-files/soundFiles";
import { copyImitations } from "@/content/run/sequences/choreographyFiles";
import {
  fetchParsedSourceMaterial,
  getMergedItemFileUrl,
  resolveChoreographHydrateItem,
} from "@/content/works/storedWork";
import type { WorkItem } from "@/content/works/WorkItem";
import { useRobotStore } from "@/robot-link";

import { materialCard, type MaterialType } from "../model/materials";
import type { ActionCard } from "../model/workflow";
import { MaterialFault } from "./taskErrors";

type Cancellation = { signal: AbortSignal };
type Prepared = { type: MaterialType; params: Record<string, unknown> };

/** Copies the files of a work to the robot, and creates the card for it. */
export async function prepareMaterialNode(work: WorkItem, { signal }: Cancellation): Promise<Omit<ActionCard, "id">> {
  const { type, params } = await prepare(work, { signal });
  return materialCard(type, { ...params, display_name: work.name, duration: work.duration });
}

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
      await robotFiles.copyActionTxtToLocalDanceLibrary(workName, address, cancellation);
      return { type: "video_imitation_run", params: { source_material: material, work_name: workName } };
    }
    case "manual_teach": {
      const address = needed(teachTempFileUrl, "示教文件不存在");
      const fileName = needed(id || name, "示教名称缺失").replace(/(\.csv)?$/i, (ending) => ending || ".csv");
      await robotFiles.uploadTeachingPlaybackCsv(fileName, address, cancellation);
      return { type: "teaching_run", params: { filename: fileName } };
    }
  }
}

async function prepareChoreography(workName: string, { signal }: Cancellation): Promise<Prepared> {
  const { stored, material } = await findWork(workName, { signal });
  await copyImitations(material.actionNames.map(String), { signal });
  const { wsUrl } = useRobotStore.getState();
  for (const { file } of material.audio) {
    const address = needed(getMergedItemFileUrl(stored, file), `缺少音频文件：${file}`);
    const { localUri, dispose } = await resolveUriToLocalFileForCpypartyUpload(address);
    try {
      signal.throwIfAborted();
      await uploadToCpyparty({ fileUri: localUri, targetFileName: file, wsUrl, signal });
    } finally {
      await dispose();
    }
  }
  return { type: "choreography_run", params: { source_material: material } };
}

async function findWork(workName: string, cancellation: Cancellation) {
  const { robotType, userId } = ownerNow();
  const stored = await resolveChoreographHydrateItem(robotType, workName, userId, cancellation);
  if (!stored) throw new MaterialFault("未找到该作品");
  const material = await fetchParsedSourceMaterial(stored, cancellation);
  if (!material) throw new MaterialFault("该作品缺少元数据");
  return { stored, material };
}
