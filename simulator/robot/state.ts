import { danceModeState } from "./parts/danceMode";
import { faultsState } from "./parts/faults";
import { gamepadState } from "./parts/gamepad";
import { mapsState } from "./parts/maps";
import { navigationState } from "./parts/navigation";
import { performanceState } from "./parts/performer";
import { postureState } from "./parts/posture";
import { powerState } from "./parts/power";
import { settingsState } from "./parts/settings";
import { teachingState } from "./parts/teaching";
import { visionState } from "./parts/vision";
import { voiceState } from "./parts/voice";
import { walkingState } from "./parts/walking";
import { wifiState } from "./parts/wifi";

/** The complete state of a simulated robot. Its reports use the same names. */
export const createState = () =>
  structuredClone({
    accid: "HU_Q73_01_001",
    version: "1.0.0",
    /** How long the robot makes a connecting app wait. */
    welcomeMs: 0,
    /** What the robot reports. Just after its start, it may not know its battery level yet, or report nothing. */
    reports: "all" as "all" | "noBattery" | "nothing",
    ...powerState,
    ...postureState,
    ...walkingState,
    ...gamepadState,
    ...settingsState,
    ...wifiState,
    ...faultsState,
    ...performanceState,
    ...danceModeState,
    ...teachingState,
    ...mapsState,
    ...navigationState,
    ...voiceState,
    ...visionState,
  });

export type RobotState = ReturnType<typeof createState>;

const reported = {
  peripheral: ["battery", "bat_chg", "joystickconn", "joystickbattery", "joysticksignal"],
  system_info: [
    "version",
    "robot_status",
    "controller_sequence_state",
    "current_state",
    "led_global_enable",
    "walk_gait",
    "internet_online",
  ],
  ethercat: ["velocity"],
} satisfies Record<string, (keyof RobotState)[]>;

/** The state as the robot reports it. */
export const reportOf = (state: RobotState) =>
  Object.entries(reported).map(([hardware_id, keys]) => ({
    hardware_id,
    level: "OK",
    values: keys
      .filter((key) => key !== "battery" || state.reports !== "noBattery")
      .map((key) => ({ key, value: state[key as keyof RobotState] })),
  }));
