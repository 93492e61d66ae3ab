import { type ComponentType, createElement } from "react";
import { v7 as newId } from "uuid";

import { recordsOf, textsOf } from "@/core/fromOutside";
import { createStoredStore } from "@/platform/createStoredStore";

import type { SwarmWorkItem } from "../works/swarmWorks";

/** One work, and the robots that perform it together. Only this tablet knows of it. */
export type SwarmTask = {
  id: string;
  /** No two tasks have the same. */
  name: string;
  /** Of the linked work; `workMapping` is the robots' name for it. */
  workId: string;
  workName: string;
  workMapping: string;
  workSource?: SwarmWorkItem["source"];
  /** Their accids. */
  devices: string[];
  /** Under which names the robots have a choreography's actions and songs, once these were synced. */
  workActionNames?: string[];
  workMusicNames?: string[];
  /** When the choreography had been changed last by then, as the cloud tells it. */
  workModified?: string;
  /** Those that have them. */
  syncedDevices?: string[];
  /** In ISO 8601 form. */
  createdAt: string;
  updatedAt: string;
};
export type WorkLink = Pick<SwarmTask, "workId" | "workName" | "workMapping" | "workSource">;

type TaskState = {
  /** The newest first. */
  tasks: SwarmTask[];
  /** Gives back the task that has the name already, if there is one. */
  addTask(task: WorkLink & Pick<SwarmTask, "name">): SwarmTask;
  /** False when there is no such task, or another one has the name: then nothing has changed. */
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

/** The robots' file of this name is another one now: whichever other task counts on it must be synced again. */
export function forgetSyncedMusic(name: string, syncingTaskId: string) {
  for (const { id, workMusicNames } of useSwarmTaskStore.getState().tasks)
    if (id !== syncingTaskId && workMusicNames?.includes(name)) forgetMaterial(id);
}
/** With that, a task must be synced again. */
export const noMaterial = { workActionNames: undefined, workMusicNames: undefined };
export const forgetMaterial = (id: string) => useSwarmTaskStore.getState().updateTask(id, noMaterial);

/** Stands round each page that works with tasks: one that were added before the saved ones are there would replace them. */
export function withTasks<Props extends object>(Page: ComponentType<Props>) {
  return function PageWithTasks(props: Props) {
    const isLoaded = useSwarmTaskStore(({ _hasHydrated }) => _hasHydrated);
    return isLoaded ? createElement(Page, props) : null;
  };
}

function isTask(record: object): record is SwarmTask {
  const task = record as Partial<Record<keyof SwarmTask, unknown>>;
  const texts = [task.id, task.name, task.workId, task.workName, task.workMapping, task.createdAt, task.updatedAt];
  const lists = [task.devices, task.workActionNames ?? [], task.workMusicNames ?? [], task.syncedDevices ?? []];
  return (
    texts.every((text) => typeof text === "string") &&
    lists.every((list) => Array.isArray(list) && textsOf(list).length === list.length)
  );
}
