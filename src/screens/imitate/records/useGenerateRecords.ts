import { useIsFocused } from "expo-router";
import { useState } from "react";

import {
  cancelGenerateList,
  deleteGenerateList,
  getGenerateDetail,
  getGenerateList,
} from "@/content/cloud/videoToMotionApi";
import { pause, useFlow } from "@/core/flow";
import { recordsOf } from "@/core/fromOutside";
import { toastApi } from "@/core/overlays/toastApi";
import { resolveRobotTypeFromAccid } from "@/core/robotTypes";
import { useWhile } from "@/core/useWhile";
import { useRobotStore } from "@/robot-link";
import { useTranslation } from "@/texts";

import { type GenerateRecord, isListUnchanged, isUnderWay, mapItemToRecord } from "./GenerateRecord";

const POLL_MS = 5_000;

type State = {
  /** Undefined until the list has loaded. */
  records?: GenerateRecord[];
  selectedId?: string;
  hasFailed?: boolean;
};

/** If the list has changed, its first motion is selected: this is the newest one, which the user is waiting for. */
function selectedAfterLoad({ records, selectedId }: State, loaded: GenerateRecord[]) {
  return records && isListUnchanged(records, loaded) ? selectedId : loaded[0]?.task_id;
}

/** The videos that the user has uploaded for this type of robot, which one is selected, and the actions for them. */
export function useGenerateRecords() {
  const { t } = useTranslation();
  const accid = useRobotStore(({ robot }) => robot.accid);
  const robotType = resolveRobotTypeFromAccid(accid);
  const [{ records, selectedId, hasFailed = false }, setState] = useState<State>({});
  // Another robot may be of another type, which cannot perform these motions.
  const [loadedFor, setLoadedFor] = useState(accid);
  if (loadedFor !== accid) {
    setLoadedFor(accid);
    setState({});
  }

  const loading = useFlow(async (step) => {
    let tasks: unknown;
    try {
      ({ tasks } = await step(getGenerateList(robotType, { silent: true, signal: step.signal })));
    } catch (error) {
      console.warn("[imitate] the records cannot be read", error);
      toastApi.error(t("imitate.fetchListFailed"));
    }
    if (!Array.isArray(tasks)) return setState((before) => ({ ...before, hasFailed: true }));
    const loaded = recordsOf(tasks).map(mapItemToRecord);
    setState((before) => ({ records: loaded, selectedId: selectedAfterLoad(before, loaded) }));
  });
  const load = loading.run;
  useWhile(true, loading, accid);

  const change = (record: GenerateRecord) =>
    setState((before) => ({
      ...before,
      records: before.records?.map((known) => (known.task_id === record.task_id ? record : known)),
    }));

  /** Polls a motion that the cloud is working on. */
  const following = useFlow(async (step, id: string) => {
    for (;;) {
      await step(pause(POLL_MS));
      const task = await step(getGenerateDetail(id, { silent: true, signal: step.signal }).catch(() => undefined));
      if (!task) continue;
      const record = mapItemToRecord({ ...task, task_id: id }, 0);
      if (isUnderWay(record)) change(record);
      // The motion is done or has failed. The new list shows this, which ends the polling. If the list does not load,
      // the next poll tries again.
      else load();
    }
  });
  const followed = records?.find(isUnderWay)?.task_id;
  const follow = () => followed !== undefined && following.run(followed);
  useWhile(useIsFocused() && followed !== undefined, { run: follow, stop: following.stop }, followed);

  const cancellation = useFlow(async (step, record: GenerateRecord) => {
    try {
      await step(cancelGenerateList(record.task_id));
    } catch {
      return toastApi.error(t("imitate.cancelGenerateFailed"));
    }
    change({ ...record, status: "failed" });
    toastApi.success(t("imitate.cancelGenerateSuccess"));
    load();
  });

  const deletion = useFlow(async (step, { task_id }: GenerateRecord) => {
    try {
      await step(deleteGenerateList(task_id));
    } catch {
      return toastApi.error(t("common.deleteFailed"));
    }
    setState((before) => {
      const rest = before.records?.filter((record) => record.task_id !== task_id);
      return { records: rest, selectedId: rest?.[0]?.task_id };
    });
    toastApi.success(t("common.deleteSuccess"));
  });

  return {
    robotType,
    records: records ?? [],
    selected: records?.find(({ task_id }) => task_id === selectedId),
    isLoading: !records && !hasFailed,
    hasFailed,
    isCancelling: cancellation.isRunning,
    select: (selectedId: string) => setState((before) => ({ ...before, selectedId })),
    /** Loads the list again, while the user still sees the old one. */
    load,
    retry() {
      setState({});
      load();
    },
    cancel: cancellation.run,
    remove: deletion.run,
  };
}
