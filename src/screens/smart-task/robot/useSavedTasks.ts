import { useIsFocused } from "expo-router";
import { useEffect, useEffectEvent, useRef, useState } from "react";
import { create } from "zustand";

import { type Step, useFlow } from "@/core/flow";
import { until } from "@/core/until";
import { robotApi, robotNow, useRobotStore } from "@/robot-link";

import { heedTask } from "./followRun";
import { createSmartTasks, type SavedTask } from "./smartTasks";

/** What is switched on comes first, then what was changed last. */
const inOrder = (tasks: SavedTask[]) =>
  [...tasks].sort((a, b) => Number(b.active) - Number(a.active) || b.modified - a.modified);

const LINK_MS = 3_000;
/** The app has only just been opened: until then, nobody can say that the robot is out of reach. */
const hasTriedLink = () =>
  until(useRobotStore, ({ robot }) => robot.lastUpdate !== undefined || robot.isManualDisconnect, LINK_MS);

/** So many came to the robot. Whichever list is open by then follows them: an export outlives its screen. */
export const useExports = create(() => ({ count: 0 }));

/** By which robot; without tasks, it could not tell them. */
type Told = { accid: string; tasks?: SavedTask[] };

/**
 * The tasks that the connected robot keeps; none until it has told them. They are asked for at each return to the
 * screen, and whenever the link is back; only the newest load counts.
 */
export function useSavedTasks({ isWanted = true, onFailure }: { isWanted?: boolean; onFailure(error: unknown): void }) {
  const isConnected = useRobotStore(({ robot }) => robot.isConnected);
  const accid = useRobotStore(({ robot }) => robot.accid);
  const isAsked = useIsFocused() && isWanted;
  const exports = useExports(({ count }) => count);
  const [told, setTold] = useState<Told>();
  const newestLoad = useRef(0);

  async function load(step: Step) {
    await step(hasTriedLink());
    const thisLoad = ++newestLoad.current;
    const asked = robotNow().accid;
    try {
      const { tasks, state } = await step(createSmartTasks(robotApi.until(step)).getSmartTaskState());
      heedTask(state);
      if (thisLoad === newestLoad.current) setTold({ accid: asked, tasks: inOrder(tasks) });
    } catch (error) {
      if (thisLoad !== newestLoad.current) return;
      // An empty list would say that there are none.
      setTold((last) => (last?.accid === asked && last.tasks?.length ? last : { accid: asked }));
      onFailure(error);
    }
  }
  const list = useFlow(load);
  const loadAnew = useEffectEvent(list.run);
  const wasAsked = useRef(false);
  useEffect(() => {
    // That the link is lost is no reason to ask; its return is.
    if (isAsked && (isConnected || !wasAsked.current)) loadAnew();
    wasAsked.current = isAsked;
  }, [isAsked, isConnected, accid, exports]);

  const isKnown = told?.accid === accid;
  return {
    tasks: isKnown ? told.tasks : undefined,
    isLoading: list.isRunning || (isAsked && !isKnown),
    load,
    /** Takes out what has just been deleted: the next load may fail. */
    drop: (name: string) =>
      setTold((last) => last?.tasks && { ...last, tasks: last.tasks.filter((task) => task.name !== name) }),
    /** Without waiting for it. */
    reload: list.run,
  };
}
