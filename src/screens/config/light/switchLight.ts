import { isRefusal, robotApi } from "@/robot-link";

type Outcome = {
  /** "1" is on, "0" is off. Undefined if the robot has not reported it. */
  light?: string;
  /** The text for the user. Undefined if the command has failed. */
  text?: "lightOn" | "lightOff" | "lightSubmitted";
};

export async function switchLight(isWanted: boolean): Promise<Outcome> {
  try {
    const { data } = await robotApi.requestEnableGlobalLedControl(isWanted ? 1 : 0);
    const { led_global_enable: light } = data;
    if (light === "1") return { light, text: "lightOn" };
    if (light === "0") return { light, text: "lightOff" };
    return isRefusal(data) ? {} : { text: "lightSubmitted" };
  } catch (error) {
    console.warn("[config] set light failed", error);
    return {};
  }
}
