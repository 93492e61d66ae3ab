import { useState } from "react";

import { isRecord, stringsIn } from "@/core/fromOutside";
import { robotApi } from "@/robot-link";
import { useReading } from "@/robot-link/useReading";

import { requireMapSuccess } from "../answers";

/** Offered until the robot has reported its own expressions. */
const defaultExpressions = ["smile", "happy", "blink", "surprise"];

/** Where the robot's list of actions contains the expressions. */
const path = ["set_expression", "detail", "param", "expression", "options"];

/** The facial expressions that the robot can show. */
export function useExpressions() {
  const [expressions, setExpressions] = useState(defaultExpressions);
  useReading(async (step) => {
    const { actions } = await step(requireMapSuccess(robotApi.boundTo(step).requestActionList()));
    setExpressions(stringsIn(path.reduce<unknown>((at, key) => (isRecord(at) ? at[key] : undefined), actions)));
  });
  return expressions;
}
