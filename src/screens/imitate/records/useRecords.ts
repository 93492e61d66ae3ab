import { useIsFocused } from "expo-router";
import { useEffect, useEffectEvent, useRef, useState } from "react";

import {
  cancelGenerateList,
  deleteGenerateList,
  getGenerateDetail,
  getGenerateList,
} from "@/content/cloud/videoToMotionApi";
import { useNetworkStatus } from "@/content/lists/useNetworkStatus";
import { pause, type Step, useFlow } from "@/core/flow";
import { isRecord, recordsOf } from "@/core/fromOutside";
import type { RequestError } from "@/core/http/request";
import { toastApi } from "@/core/overlays/toastApi";
import { resolveRobotTypeFromAccid } from "@/core/robotTypes";
import { useFlows } from "@/core/useFlows";
import { useRobotStore } from "@/robot-link";
import { useTranslation } from "@/texts";

import { type GenerateRecord, isUnderWay, mapItemToRecord } from "./GenerateRecord";
import { emptyList, type RecordList, upToDate, withLoaded, withoutRecord, withRecord } from "./recordList";

const POLL_MS = 5_000;

type State = RecordList & {
  /** The records are for such robots only. */
  robotType: string;
  /** A load for them has ended. */
  isKnown: boolean;
  hasFailed: boolean;
};

/** The user's tasks for robots like the connected one, and what can be done with them. */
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

  /** What is known to have ended, or nothing for what was deleted: the list may lag behind. */
  const ended = useRef(new Map<string, GenerateRecord | undefined>());
  /** Only the newest load counts. A failure is told unless the app asks by itself. */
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
        const loaded = upToDate(recordsOf(tasks).map(mapItemToRecord), ended.current);
        return { ...(hasFailed ? known : withLoaded(known, loaded)), robotType, isKnown: true, hasFailed };
      });
    });
  const isLoading = !list.isKnown;
  const open = useEffectEvent(() => void load(true));
  useEffect(() => {
    if (isFocused) open();
  }, [isFocused, accid, returns]);

  /** Nothing when the service does not tell; "unknown" to it, only the list says what has become of a task. */
  const look = (id: string, signal?: AbortSignal) =>
    getGenerateDetail(id, { silent: true, signal }).then(
      (task) => {
        if (!isRecord(task) || !(task.status || task.task_id)) return undefined;
        console.log("[imitate] record", id, task.status);
        return mapItemToRecord({ ...task, task_id: id }, 0);
      },
      ({ status }: RequestError) => (status === 404 ? ("unknown" as const) : undefined),
    );
  /** A task until the list tells its end; without one, the list that could not be loaded: an upload may be missing. */
  const following = useFlow(async (step, id?: string) => {
    for (;;) {
      await step(pause(POLL_MS));
      const record = id === undefined ? "unknown" : await step(look(id, step.signal));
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
  const follow = useEffectEvent(following.run);
  const { stop } = following;
  useEffect(() => {
    if (!isFollowing) return;
    follow(followed);
    return stop;
  }, [isFollowing, followed, accid, stop]);

  const [busyIds, setBusyIds] = useState<string[]>([]);
  const during = ({ task_id }: GenerateRecord, job: (step: Step) => Promise<void>) =>
    void start(async (step) => {
      setBusyIds((ids) => [...ids, task_id]);
      step.atEnd(() => setBusyIds((ids) => ids.filter((id) => id !== task_id)));
      await step(job(step));
    });
  const cancel = (record: GenerateRecord) =>
    during(record, async (step) => {
      try {
        await step(cancelGenerateList(record.task_id));
      } catch {
        console.warn("[imitate] not cancelled", record.task_id);
        return toastApi.error(t("imitate.cancelGenerateFailed"));
      }
      const cancelled = {
        ...record,
        status: "failed",
        queueAhead: undefined,
        estimatedWaitSeconds: undefined,
      } as const;
      ended.current.set(record.task_id, cancelled);
      change((last) => withRecord(last, cancelled));
      toastApi.success(t("imitate.cancelGenerateSuccess"));
      void load(true);
    });
  const remove = (record: GenerateRecord) =>
    during(record, async (step) => {
      try {
        await step(deleteGenerateList(record.task_id));
      } catch {
        console.warn("[imitate] not deleted", record.task_id);
        return toastApi.error(t("imitate.deleteFailed"));
      }
      ended.current.set(record.task_id, undefined);
      change((last) => withoutRecord(last, record.task_id));
      toastApi.success(t("imitate.deleteSuccess"));
    });

  return {
    robotType,
    records: list.records,
    selected: list.records.find(({ task_id }) => task_id === list.selectedId),
    moves: list.moves,
    isLoading,
    hasFailed: list.hasFailed,
    isBusy: ({ task_id }: GenerateRecord) => busyIds.includes(task_id),
    select: (selectedId: string) => change((last) => ({ ...last, selectedId })),
    /** Whether a question about the selected one is open. */
    hold: (isAsked: boolean) => change((last) => ({ ...last, isAsked })),
    load,
    /** As the service tells it now, with addresses that hold; or as it was. */
    async renew(record: GenerateRecord) {
      const now = await look(record.task_id);
      if (!now || now === "unknown") return record;
      change((last) => withRecord(last, now));
      return now;
    },
    cancel,
    remove,
  };
}
