import { type ComponentType, createElement } from "react";
import { v7 as newId } from "uuid";

import { recordsOf, stringsIn } from "@/core/fromOutside";
import { createStoredStore } from "@/platform/createStoredStore";

import type { SwarmWorkItem } from "../works/swarmWorks";

/** A work, and the robots that perform it together. Tasks are stored only on this tablet. */
export type SwarmTask = {
  id: string;
  /** Unique among all tasks. */
  name: string;
  /** The linked work. `workMapping` is the name under which the robots know it. */
  workId: string;
  workName: string;
  workMapping: string;
  workSource?: SwarmWorkItem["source"];
  /** The ids of the robots. */
  devices: string[];
  /** The names under which the robots have the actions and songs of a choreography, once these were synced. */
  workActionNames?: string[];
  workMusicNames?: string[];
  /** The ids of the robots that have these files. Tasks from older versions of the app lack this list. */
  syncedDevices?: string[];
  /** In ISO 8601 format. */
  createdAt: string;
  updatedAt: string;
};
export type WorkLink = Pick<SwarmTask, "workId" | "workName" | "workMapping" | "workSource">;

type TaskState = {
  /** The newest task is the first. */
  tasks: SwarmTask[];
  /** Returns the existing task if the name is already taken. */
  addTask(task: WorkLink & Pick<SwarmTask, "name">): SwarmTask;
  /** Returns false and changes nothing if the task does not exist, or if another task has the name. */
  updateTask(id: string, patch: Partial<SwarmTask>): boolean;
  deleteTask(id: string): boolean;
};

const now = () => new Date().toISOString();

export const useSwarmTaskStore = createStoredStore<TaskState>(
  "swarm-task-storage",
  { saved: ["tasks"], load: ({ tasks }) => ({ tasks: recordsOf(tasks).filter(isTask) }) },
  (set, get) => ({
    tasks: [],
    addTask(fields) {
      const name = fields.name.trim();
      const known = get().tasks.find((task) => task.name.trim() === name);
      if (known) return known;
      const createdAt = now();
      const task = { ...fields, name, id: newId(), devices: [], createdAt, updatedAt: createdAt };
      set({ tasks: [task, ...get().tasks] });
      return task;
    },
    updateTask(id, patch) {
      const { tasks } = get();
      const name = patch.name?.trim();
      if (!tasks.some((task) => task.id === id)) return false;
      if (name && tasks.some((task) => task.id !== id && task.name.trim() === name)) return false;
      const change = { ...patch, ...(name && { name }), updatedAt: now() };
      set({ tasks: tasks.map((task) => (task.id === id ? { ...task, ...change } : task)) });
      return true;
    },
    deleteTask(id) {
      const tasks = get().tasks.filter((task) => task.id !== id);
      const isKnown = tasks.length < get().tasks.length;
      if (isKnown) set({ tasks });
      return isKnown;
    },
  }),
);

export const getTaskById = (id?: string) => useSwarmTaskStore.getState().tasks.find((task) => task.id === id);
export const useTask = (id?: string) => useSwarmTaskStore(({ tasks }) => tasks.find((task) => task.id === id));

/** A change for `updateTask`. Afterwards, the work has to be copied to the robots again. */
export const withoutSync = { workActionNames: undefined, workMusicNames: undefined, syncedDevices: undefined };

/**
 * Robots keep all songs in one folder, so a song of this work replaces one of the same name. Tasks that use the other
 * song have to be synced again.
 */
export function forgetSyncedMusic(names: string[], workId: string) {
  const { tasks, updateTask } = useSwarmTaskStore.getState();
  const isReplaced = (name: string) => names.includes(name);
  for (const task of tasks)
    if (task.workId !== workId && task.workMusicNames?.some(isReplaced)) updateTask(task.id, withoutSync);
}

/**
 * Wraps every screen that works with tasks. The screen opens when the stored tasks are loaded: a task that is added
 * earlier would replace them.
 */
export function withTasks<Props extends object>(Page: ComponentType<Props>) {
  return function PageWithTasks(props: Props) {
    const isLoaded = useSwarmTaskStore(({ _hasHydrated }) => _hasHydrated);
    return isLoaded ? createElement(Page, props) : null;
  };
}

/** Whether a stored record can be used as a task. Each field of `SwarmTask` must have its type, except `workSource`. */
function isTask(record: object): record is SwarmTask {
  const task = record as Partial<Record<keyof SwarmTask, unknown>>;
  const texts = [task.id, task.name, task.workId, task.workName, task.workMapping, task.createdAt, task.updatedAt];
  const lists = [task.devices, task.workActionNames ?? [], task.workMusicNames ?? [], task.syncedDevices ?? []];
  return (
    texts.every((text) => typeof text === "string") &&
    lists.every((list) => Array.isArray(list) && stringsIn(list).length === list.length)
  );
}
