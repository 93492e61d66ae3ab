import { useRef, useState } from "react";

import { toastApi } from "@/core/overlays/toastApi";
import { useTranslation } from "@/texts";

import type { SwarmWorkItem } from "../works/swarmWorks";
import { faultOfName } from "./nameRule";
import { type SwarmTask, useSwarmTaskStore, type WorkLink } from "./useSwarmTaskStore";

/** A double press must not save twice. */
const SAVE_PAUSE = 2_000;
const noWork: WorkLink = { workId: "", workName: "", workMapping: "" };

function linkOf({ workId, workName, workMapping, workSource }: WorkLink): WorkLink {
  return { workId, workName, workMapping, workSource };
}

/** A new task, or a change to `task`. A field shows what is wrong with it once the user has been there. */
export function useTaskForm(task: SwarmTask | undefined, onSaved: () => void) {
  const { t } = useTranslation();
  const { tasks, addTask, updateTask } = useSwarmTaskStore();
  const [name, setName] = useState(task?.name ?? "");
  const [link, setLink] = useState(() => (task ? linkOf(task) : noWork));
  const [touched, setTouched] = useState({ name: false, work: false });
  const savedAt = useRef(-SAVE_PAUSE);
  const nameFault = faultOfName(name, tasks, task?.id);
  const workFault = link.workId.trim() ? undefined : "swarm.taskModal.workRequired";

  function pick({ id, name: workName, mapping, source }: SwarmWorkItem) {
    if (!mapping) return toastApi.error(t("swarm.taskModal.mappingMissing"));
    setLink({ workId: id, workName, workMapping: mapping, workSource: source });
  }
  function save() {
    if (performance.now() - savedAt.current < SAVE_PAUSE) return;
    savedAt.current = performance.now();
    setTouched({ name: true, work: true });
    if (nameFault || workFault) return;
    const fields = { name: name.trim(), ...link };
    if (!task) addTask(fields);
    else {
      // What the robots hold belongs to the other work.
      const isOther = link.workId !== task.workId;
      const patch = isOther ? { ...fields, workActionNames: undefined, workMusicNames: undefined } : fields;
      if (!updateTask(task.id, patch)) return;
    }
    toastApi.success(t(task ? "swarm.taskModal.updateSuccess" : "swarm.taskModal.createSuccess"));
    onSaved();
  }
  return {
    name,
    setName,
    workName: link.workName,
    pick,
    save,
    leaveName() {
      setTouched((last) => ({ ...last, name: true }));
      setName(name.trim());
    },
    leaveWork: () => setTouched((last) => ({ ...last, work: true })),
    nameError: touched.name && nameFault ? t(nameFault) : undefined,
    workError: touched.work && workFault ? t(workFault) : undefined,
  };
}
