import { ownerNow } from "@/content/ownerNow";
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
 * and those of the imitated motions in choreographies.
 */
export async function syncWorkflowChoreographyActions({ branches }: WorkflowData, { signal }: Cancellation) {
  const cards = branches.flatMap(({ actions }) => actions);
  await copyForeignWorks(cards, { signal });
  await copyImitations(cards.flatMap(actionNamesOf), { signal });
}

/** If the draft was started with another robot, only that robot has the files of its works. */
async function copyForeignWorks(cards: ActionCard[], { signal }: Cancellation) {
  const { accid } = robotNow();
  const foreign = cards.flatMap(({ type, origin }) =>
    isMaterial(type) && origin && origin.accid !== accid ? [origin.key] : [],
  );
  if (foreign.length === 0) return;
  const { robotType, userId } = ownerNow();
  const [dances, teachings] = await Promise.all([
    loadDanceUserWorks({ robotType, userId }, { signal }),
    loadTeachings({ robotType }, { signal }),
  ]);
  const works = [...dances.map(hubDanceToWorkItem), ...teachings];
  for (const key of new Set(foreign)) {
    const work = works.find((other) => other.key === key);
    if (!work) throw new MaterialFault("未找到该作品");
    await prepareMaterialNode(work, { signal });
  }
}
