import { useEffect, useEffectEvent, useState } from "react";

import { useFlow } from "@/core/flow";
import { isRecord, textsOf } from "@/core/fromOutside";
import { robotApi, useRobotStore } from "@/robot-link";

import { succeed } from "../answers";

/** Until the robot has told its own. */
const usual = ["smile", "happy", "blink", "surprise"];

const path = ["set_expression", "detail", "param", "expression", "options"];

/** The faces that the robot can make. */
export function useExpressions(isWanted: boolean) {
  const isConnected = useRobotStore(({ robot }) => robot.isConnected);
  const [expressions, setExpressions] = useState(usual);
  const { run } = useFlow(async (step) => {
    const { actions } = await step(succeed(robotApi.until(step).requestActionList()));
    setExpressions(textsOf(path.reduce<unknown>((at, key) => (isRecord(at) ? at[key] : undefined), actions)));
  });
  const load = useEffectEvent(run);
  useEffect(() => {
    if (isWanted && isConnected) load();
  }, [isWanted, isConnected]);
  return expressions;
}
