import { danceModeState } from "./parts/danceMode";
import { faultsState } from "./parts/faults";
import { gamepadState } from "./parts/gamepad";
import { mapsState } from "./parts/maps";
import { navigationState } from "./parts/navigation";
import { performanceState } from "./parts/performance";
import { postureState } from "./parts/posture";
import { powerState } from "./parts/power";
import { settingsState } from "./parts/settings";
import { teachingState } from "./parts/teaching";
import { visionState } from "./parts/vision";
import { voiceState } from "./parts/voice";
import { walkingState } from "./parts/walking";
import { wifiState } from "./parts/wifi";
import { workflowState } from "./parts/workflow";

/** Everything that a robot on this machine knows of itself. What it reports, it reports in these words. */
export const createState = () =>
  structuredClone({
    accid: "HU_Q73_01_001",
    version: "1.0.0",
    /** How long it lets an app wait that connects. */
    welcomeMs: 0,
    /** What it tells of itself: just started, it may not know its battery yet, or say nothing. */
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
    ...workflowState,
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
export const infoOf = (state: RobotState) =>
  Object.entries(reported).map(([hardware_id, keys]) => ({
    hardware_id,
    level: "OK",
    values: keys
      .filter((key) => key !== "battery" || state.reports !== "noBattery")
      .map((key) => ({ key, value: state[key as keyof RobotState] })),
  }));
