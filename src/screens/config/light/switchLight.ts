import { isRefusal, robotApi, robotNow } from "@/robot-link";

import { stateAfter } from "../parts/stateAfter";

type Outcome = {
  /** "1" is on, "0" is off. Undefined while unknown. */
  light?: string;
  /** The text for the user. Undefined if the command has failed. */
  text?: "lightOn" | "lightOff" | "lightSubmitted";
};
type Answer = { led_global_enable?: string; result?: string };

const texts = { "1": "lightOn", "0": "lightOff" } as const;

export async function switchLight(isWanted: boolean): Promise<Outcome> {
  const wanted = isWanted ? "1" : "0";
  const answer = robotApi.requestEnableGlobalLedControl(isWanted ? 1 : 0).then(({ data }) => readAnswer(data));
  const readReport = async (): Promise<Outcome> => {
    const light = robotNow().lightStatus;
    return { light, text: light === wanted ? texts[wanted] : undefined };
  };
  return (await stateAfter("set light", answer, readReport)) ?? {};
}

function readAnswer(data: Answer): Outcome {
  const { led_global_enable: light } = data;
  if (light === "1" || light === "0") return { light, text: texts[light] };
  return isRefusal(data) ? {} : { text: "lightSubmitted" };
}
