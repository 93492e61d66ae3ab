import { useIsFocused } from "expo-router";
import { useState } from "react";

import type { Step } from "@/core/flow";
import { showTip } from "@/core/overlays/showTip";
import { robotNow } from "@/robot-link";
import { useReading } from "@/robot-link/useReading";
import { i18n } from "@/texts";

import { nearestOnMap } from "../area/coordinates";
import type { Controls } from "../area/OperationControls";
import { readStation, type StationFormValues, stationsOf } from "../tasks/robotTask";
import { readTasks } from "../tasks/useTasks";

type Station = {
  point?: { x: number; y: number };
  angle: number;
  values?: StationFormValues;
};

const MOVE_METRES = 0.1;
const TURN_DEGREES = 5;
const moves = { up: [0, 1], down: [0, -1], left: [-1, 0], right: [1, 0] } as const;

/** The guide point that is being edited: a new one, or a stored one, which has to be read from the robot first. */
export function useStation(type: "add" | "edit" | "view", name: string) {
  const isFocused = useIsFocused();
  const [station, setStation] = useState<Station | undefined>(type === "add" ? { angle: 0 } : undefined);

  const read = async (step: Step) => {
    try {
      const task = stationsOf(await step(readTasks(step))).find((each) => each.name === name);
      if (!task) throw new Error("The robot has no such guide point");
      setStation(readStation(task));
    } catch (error) {
      console.warn("[map] guide point not read", error);
      // If the link was lost, the guide point is requested again later.
      if (robotNow().isConnected) showTip(i18n.t("map.stationCreate.getDetailFailed"));
    }
  };
  const { isReading } = useReading(read, !station && isFocused);

  /** Does nothing while the stored guide point is unknown. */
  const change = (update: (now: Station) => Partial<Station>) => setStation((now) => now && { ...now, ...update(now) });
  const controls: Controls = {
    angle: station?.angle ?? 0,
    onMove: (direction, map) =>
      change(({ point }) => {
        if (!point) return {};
        const [x, y] = [point.x + moves[direction][0] * MOVE_METRES, point.y + moves[direction][1] * MOVE_METRES];
        return { point: map ? nearestOnMap(x, y, map) : { x, y } };
      }),
    onRotate: (direction) =>
      change(({ angle }) => ({ angle: (angle + (direction === "left" ? -TURN_DEGREES : TURN_DEGREES) + 360) % 360 })),
    onAngleChange: (angle) => change(() => ({ angle })),
  };
  return {
    station,
    isReading,
    controls,
    place: (x: number, y: number) => change(() => ({ point: { x, y } })),
    keepValues: (values: StationFormValues) => change(() => ({ values })),
  };
}
