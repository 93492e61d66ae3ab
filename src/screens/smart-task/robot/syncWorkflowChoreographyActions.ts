import { ownerNow } from "@/content/ownerNow";
import { worksAmong } from "@/content/robot-files/nameOnRobot";
import { copyImitations } from "@/content/run/sequences/choreographyFiles";
import { hubDanceToWorkItem } from "@/content/works/toWorkItem";
import { loadDanceUserWorks, loadTeachings } from "@/content/works/userWorks";
import { isRecord } from "@/core/fromOutside";
import { robotNow } from "@/robot-link";

import { isMaterial } from "../model/materials";
import type { ActionCard, WorkflowData } from "../model/workflow";
import { prepareMaterialNode } from "./prepareMaterialNode";
import { MaterialFault } from "./smartTasks";

function actionNamesOf({ type, params }: ActionCard) {
  const material = type === "choreography_run" ? params?.source_material : undefined;
  return isRecord(material) && Array.isArray(material.actionNames) ? material.actionNames.map(String) : [];
}

type Cancellation = { signal: AbortSignal };

/**
 * Copies all missing files for a task to the robot: those of works that were added while another robot was connected,
 * and those of the imitated motions in choreographies. Resolves to the task as this robot can perform it.
 */
export async function syncWorkflowChoreographyActions(workflow: WorkflowData, { signal }: Cancellation) {
  const ready = await copyForeignWorks(workflow, { signal });
  const actionNames = ready.branches.flatMap(({ actions }) => actions.flatMap(actionNamesOf));
  await copyImitations(worksAmong(actionNames), { signal });
  return ready;
}

/**
 * If the draft was started with another robot, only that robot has the files of its works. The works may have been
 * changed since then, and have other files now, so their cards are created again.
 */
async function copyForeignWorks(workflow: WorkflowData, { signal }: Cancellation): Promise<WorkflowData> {
  const { accid } = robotNow();
  const foreignOriginOf = ({ type, origin }: ActionCard) =>
    isMaterial(type) && origin?.accid !== accid ? origin : undefined;
  const origins = workflow.branches.flatMap(({ actions }) => actions.flatMap((card) => foreignOriginOf(card) ?? []));
  if (origins.length === 0) return workflow;
  const { robotType, userId } = ownerNow();
  // Another user's draft. This user's work of the same name may be a different one.
  if (origins.some((origin) => origin.userId !== userId)) throw new MaterialFault("未找到该作品");
  const [dances, teachings] = await Promise.all([
    loadDanceUserWorks({ robotType, userId }, { signal }),
    loadTeachings({ robotType }, { signal }),
  ]);
  const works = [...dances.map(hubDanceToWorkItem), ...teachings];
  const cards = new Map<string | undefined, Omit<ActionCard, "id">>();
  for (const key of new Set(origins.map((origin) => origin.key))) {
    const work = works.find((other) => other.key === key);
    if (!work) throw new MaterialFault("未找到该作品");
    cards.set(key, await prepareMaterialNode(work, { signal }));
  }
  const renew = (card: ActionCard) => ({ ...card, ...cards.get(foreignOriginOf(card)?.key) });
  const branches = workflow.branches.map((branch) => ({ ...branch, actions: branch.actions.map(renew) }));
  return { ...workflow, branches };
}
