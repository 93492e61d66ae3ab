/** Everything that a robot on this machine knows of itself. What it reports, it reports in these words. */
export function createState() {
  return {
    accid: "HU_Q73_01_001",

    battery: "86",
    bat_chg: "OFF",
    joystickconn: "OFF",
    joystickbattery: "0",
    joysticksignal: "0",

    version: "1.0.0",
    robot_status: "Walk",
    controller_sequence_state: "",
    current_state: "",
    led_global_enable: "1",
    walk_gait: "walk",
    internet_online: "1",

    /** How long it lets an app wait that connects. */
    welcomeMs: 0,

    /** How fast it walks now: metres and radians a second. */
    velocity: { x: 0, y: 0, yaw: 0 },
    /** Velocity commands that came over half a second after they were sent. */
    lateVelocities: 0,
    /** How long it takes to stand up, sit down and the like. */
    postureMs: 1_000,

    /** A gamepad that can be paired is switched on. */
    isGamepadNear: true,
    pairingMs: 2_000,

    params: { joystick_speed_param: { speed_mode: "gear", gear_speed_level: "low", fixed_speed: 0.6 } } as Params,

    /** The network it is on, or "". */
    ssid: "Home",
    /** What becomes of joining a network; "never" leaves the app without an answer. */
    joining: "works" as "works" | "fails" | "never",
    joiningMs: 3_000,

    /** The last fault report. */
    fault: { event: "cleared", display_level: "OK" } as Record<string, unknown>,
  };
}

type Params = Record<string, unknown>;
export type RobotState = ReturnType<typeof createState>;

const PARTS = {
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
  Object.entries(PARTS).map(([hardware_id, keys]) => ({
    hardware_id,
    level: "OK",
    values: keys.map((key) => ({ key, value: state[key as keyof RobotState] })),
  }));
