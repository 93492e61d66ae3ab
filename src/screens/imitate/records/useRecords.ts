import { useIsFocused } from "expo-router";
import { useEffect, useEffectEvent, useRef, useState } from "react";

import {
  cancelGenerateList,
  deleteGenerateList,
  getGenerateDetail,
  getGenerateList,
} from "@/content/cloud/videoToMotionApi";
import { useNetworkStatus } from "@/content/lists/useNetworkStatus";
import { pause, useFlow } from "@/core/flow";
import { isRecord, recordsOf } from "@/core/fromOutside";
import type { RequestError } from "@/core/http/request";
import { toastApi } from "@/core/overlays/toastApi";
import { resolveRobotTypeFromAccid } from "@/core/robotTypes";
import { useFlows } from "@/core/useFlows";
import { useWhile } from "@/core/useWhile";
import { useRobotStore } from "@/robot-link";
import { type TextKey, useTranslation } from "@/texts";

import { type GenerateRecord, isUnderWay, mapItemToRecord } from "./GenerateRecord";
import { emptyList, type RecordList, correctList, withLoaded, withoutRecord, withRecord } from "./recordList";

const POLL_MS = 5_000;

type State = RecordList & {
  /** The robot type for which the records were loaded. */
  robotType: string;
  /** True when the first load for this type has ended. */
  isKnown: boolean;
  hasFailed: boolean;
};

/** The user's tasks for the type of the connected robot, and the actions for them. */
export function useRecords() {
  const { t } = useTranslation();
  const accid = useRobotStore(({ robot }) => robot.accid);
  const robotType = resolveRobotTypeFromAccid(accid);
  const isFocused = useIsFocused();
  const { returns } = useNetworkStatus();
  const start = useFlows();
  const nothing: State = { ...emptyList, robotType, isKnown: false, hasFailed: false };
  const [state, setState] = useState(nothing);
  const list = state.robotType === robotType ? state : nothing;
  const change = (by: (list: RecordList) => RecordList) =>
    setState((last) => (last.robotType === robotType ? { ...last, ...by(last) } : last));

  /**
   * The tasks that are known to have ended, by id. A deleted task has the value undefined. The service's list may be
   * out of date.
   */
  const ended = useRef(new Map<string, GenerateRecord | undefined>());
  /** Only the newest load counts. `isAwaited`: the user is waiting for it, and is told if it fails. */
  const newest = useRef(0);
  const load = (isAwaited = false) =>
    start(async (step) => {
      const turn = ++newest.current;
      let tasks: unknown;
      try {
        ({ tasks } = await step(getGenerateList(robotType, { silent: true, signal: step.signal })));
      } catch (error) {
        console.warn("[imitate] the records cannot be read", (error as RequestError).status);
        if (isAwaited && turn === newest.current) toastApi.error(t("imitate.fetchListFailed"));
      }
      if (turn !== newest.current) return;
      const hasFailed = !Array.isArray(tasks);
      console.log("[imitate] records", recordsOf(tasks).length);
      setState((last) => {
        const known = last.robotType === robotType ? last : nothing;
        const loaded = correctList(recordsOf(tasks).map(mapItemToRecord), ended.current);
        return { ...(hasFailed ? known : withLoaded(known, loaded)), robotType, isKnown: true, hasFailed };
      });
    });
  const open = useEffectEvent(() => void load(true));
  useEffect(() => {
    if (isFocused) open();
  }, [isFocused, accid, returns]);

  /**
   * Reads a task. Undefined if the service does not answer. "unknown" if it does not know the task: then only the list
   * can show what has become of it.
   */
  const readTask = (id: string, signal?: AbortSignal) =>
    getGenerateDetail(id, { silent: true, signal }).then(
      (task) => {
        if (!isRecord(task) || !(task.status || task.task_id)) return undefined;
        console.log("[imitate] record", id, task.status);
        return mapItemToRecord({ ...task, task_id: id }, 0);
      },
      ({ status }: RequestError) => (status === 404 ? ("unknown" as const) : undefined),
    );
  /**
   * Polls a task until the list shows its end. Without an id, it reloads a list that could not be loaded: an upload may
   * be missing.
   */
  const following = useFlow(async (step, id?: string) => {
    for (;;) {
      await step(pause(POLL_MS));
      const record = id === undefined ? "unknown" : await step(readTask(id, step.signal));
      if (!record) continue;
      if (record !== "unknown" && isUnderWay(record)) {
        change((last) => withRecord(last, record));
        continue;
      }
      if (record !== "unknown") ended.current.set(record.task_id, record);
      await step(load());
    }
  });
  const followed = list.records.find(isUnderWay)?.task_id;
  const isFollowing = isFocused && (followed !== undefined || list.hasFailed);
  const follow = () => following.run(followed);
  useWhile(isFollowing, { run: follow, stop: following.stop }, [followed, accid].join());

  const [busyIds, setBusyIds] = useState<string[]>([]);
  /** Makes the service cancel or delete a task. `now` is the new record, or undefined if the task is gone. */
  const endTask = (
    { task_id }: GenerateRecord,
    request: (id: string) => Promise<unknown>,
    texts: Record<"done" | "failed", TextKey>,
    now?: GenerateRecord,
  ) =>
    void start(async (step) => {
      setBusyIds((ids) => [...ids, task_id]);
      step.atEnd(() => setBusyIds((ids) => ids.filter((id) => id !== task_id)));
      try {
        await step(request(task_id));
      } catch {
        console.warn("[imitate] the task was not cancelled or deleted", task_id);
        // Perhaps only the answer was lost. The new list then shows what has become of the task.
        void load();
        return toastApi.error(t(texts.failed));
      }
      ended.current.set(task_id, now);
      change((last) => (now ? withRecord(last, now) : withoutRecord(last, task_id)));
      toastApi.success(t(texts.done));
      if (now) void load(true);
    });
  const cancel = (record: GenerateRecord) => {
    const texts = { done: "imitate.cancelGenerateSuccess", failed: "imitate.cancelGenerateFailed" } as const;
    const waiting = { queueAhead: undefined, estimatedWaitSeconds: undefined };
    endTask(record, cancelGenerateList, texts, { ...record, ...waiting, status: "failed" });
  };
  const remove = (record: GenerateRecord) =>
    endTask(record, deleteGenerateList, { done: "common.deleteSuccess", failed: "common.deleteFailed" });

  return {
    robotType,
    records: list.records,
    selected: list.records.find(({ task_id }) => task_id === list.selectedId),
    moves: list.moves,
    isLoading: !list.isKnown,
    hasFailed: list.hasFailed,
    isBusy: ({ task_id }: GenerateRecord) => busyIds.includes(task_id),
    select: (selectedId: string) => change((last) => ({ ...last, selectedId })),
    /** Call this when a dialog about the selected task opens or closes. */
    setAsked: (isAsked: boolean) => change((last) => ({ ...last, isAsked })),
    load,
    /** Reads the task again, to get its current addresses. If that fails, this returns the old record. */
    async renew(record: GenerateRecord) {
      const now = await readTask(record.task_id);
      if (!now || now === "unknown") return record;
      change((last) => withRecord(last, now));
      return now;
    },
    cancel,
    remove,
  };
}
