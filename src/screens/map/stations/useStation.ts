import { useState } from "react";

import type { Step } from "@/core/flow";
import { showTip } from "@/core/overlays/showTip";
import { robotNow } from "@/robot-link";
import { useReading } from "@/robot-link/useReading";
import { i18n } from "@/texts";

import type { Controls } from "../area/OperationControls";
import { readStation, type StationFormValues, stationsOf } from "../tasks/robotTask";
import { readMapTasks } from "../tasks/useMapTasks";

type Station = {
  /** In metres. Undefined until the user has tapped the map. */
  point?: { x: number; y: number };
  /** In degrees clockwise from the top of the map. */
  angle: number;
  values?: StationFormValues;
};

const MOVE_METRES = 0.1;
const TURN_DEGREES = 5;
const moves = { up: [0, 1], down: [0, -1], left: [-1, 0], right: [1, 0] } as const;

/** The guide point that is being edited: a new one, or a stored one, which is read from the robot first. */
export function useStation(type: "add" | "edit" | "view", name: string) {
  const [station, setStation] = useState<Station>({ angle: 0 });
  const change = (update: (now: Station) => Partial<Station>) => setStation((now) => ({ ...now, ...update(now) }));

  const [isRead, setIsRead] = useState(type === "add");
  const read = async (step: Step) => {
    try {
      const task = stationsOf(await step(readMapTasks(step))).find((each) => each.name === name);
      if (task) setStation(readStation(task));
    } catch (error) {
      console.warn("[map] guide point not read", error);
      // If the link was lost, the guide point is requested again later.
      if (!robotNow().isConnected) return;
      showTip(i18n.t("map.stationCreate.getDetailFailed"));
    }
    setIsRead(true);
  };
  const { isReading } = useReading(read, !isRead);

  const controls: Controls = {
    angle: station.angle,
    onMove(direction) {
      const [right, up] = moves[direction];
      change(({ point }) => ({
        point: point && { x: point.x + right * MOVE_METRES, y: point.y + up * MOVE_METRES },
      }));
    },
    onRotate: (direction) =>
      change(({ angle }) => ({ angle: (angle + (direction === "left" ? -TURN_DEGREES : TURN_DEGREES) + 360) % 360 })),
    onAngleChange: (angle) => change(() => ({ angle })),
  };
  return {
    ...station,
    isReading,
    controls,
    place: (x: number, y: number) => change(() => ({ point: { x, y } })),
    keepValues: (values: StationFormValues) => change(() => ({ values })),
  };
}
