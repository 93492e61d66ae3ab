import { useRef, useState } from "react";

import { toastApi } from "@/core/overlays/toastApi";
import { useTranslation } from "@/texts";

import type { SwarmWorkItem } from "../works/swarmWorks";
import { nameErrorOf } from "./nameErrorOf";
import { withoutSync, type SwarmTask, useSwarmTaskStore, type WorkLink } from "./useSwarmTaskStore";

/** For this time after a press of "Save", further presses are ignored, so that a double press does not save twice. */
const SAVE_PAUSE_MS = 2_000;

/** The form for a new task, or for changes to `task`. A field shows its error once the user has left it. */
export function useTaskForm(task: SwarmTask | undefined, onSaved: () => void) {
  const { t } = useTranslation();
  const { tasks, addTask, updateTask } = useSwarmTaskStore();
  const [name, setName] = useState(task?.name ?? "");
  const [link, setLink] = useState<WorkLink | undefined>(task);
  const [touched, setTouched] = useState({ name: false, work: false });
  const savedAt = useRef(-SAVE_PAUSE_MS);
  const nameFault = nameErrorOf(name, tasks, task?.id);
  const workFault = link?.workId.trim() ? undefined : "swarm.taskModal.workRequired";

  function pick({ id, name: workName, mapping, source }: SwarmWorkItem) {
    if (!mapping) return toastApi.error(t("swarm.taskModal.mappingMissing"));
    setLink({ workId: id, workName, workMapping: mapping, workSource: source });
  }
  function save() {
    if (performance.now() - savedAt.current < SAVE_PAUSE_MS) return;
    savedAt.current = performance.now();
    setTouched({ name: true, work: true });
    if (nameFault || !link || workFault) return;
    const { workId, workName, workMapping, workSource } = link;
    const fields = { name: name.trim(), workId, workName, workMapping, workSource };
    // The files on the robots belong to the previous work.
    const forgotten = workId !== task?.workId && withoutSync;
    if (!task) addTask(fields);
    else if (!updateTask(task.id, { ...fields, ...forgotten })) return;
    toastApi.success(t(task ? "swarm.taskModal.updateSuccess" : "swarm.taskModal.createSuccess"));
    onSaved();
  }
  return {
    name,
    setName,
    workName: link?.workName,
    pick,
    save,
    leaveName() {
      setTouched((others) => ({ ...others, name: true }));
      setName(name.trim());
    },
    leaveWork: () => setTouched((others) => ({ ...others, work: true })),
    nameError: touched.name && nameFault ? t(nameFault) : undefined,
    workError: touched.work && workFault ? t(workFault) : undefined,
  };
}
