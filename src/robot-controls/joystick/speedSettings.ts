export const GEAR_SPEED_LEVELS = ["low", "medium", "high"] as const;
type GearSpeedLevel = (typeof GEAR_SPEED_LEVELS)[number];
/** In gear 0, the robot stands still. */
export type Gear = 0 | 1 | 2 | 3;

/** Metres per second in gears 1, 2 and 3. */
const GEAR_SPEED_TABLE: Record<GearSpeedLevel, readonly [number, number, number]> = {
  low: [0.6, 0.7, 0.8],
  medium: [0.6, 0.8, 0.9],
  high: [0.6, 0.8, 1],
};
const DEFAULT_GEAR_SPEED_LEVEL: GearSpeedLevel = "low";
export const FIXED_SPEED_STEPS = [0.6, 0.7, 0.8, 0.9, 1];
const DEFAULT_FIXED_SPEED = 0.6;

export type SpeedSettings = {
  /** "gear": how far the knob is pushed selects one of three speeds. "fixed": the speed is always the same. */
  speedMode: "gear" | "fixed";
  gearLevel: GearSpeedLevel;
  fixedSpeed: number;
};

export const defaultSpeedSettings: SpeedSettings = {
  speedMode: "gear",
  gearLevel: DEFAULT_GEAR_SPEED_LEVEL,
  fixedSpeed: DEFAULT_FIXED_SPEED,
};

export function speedOf(gear: Gear, { speedMode, gearLevel, fixedSpeed }: SpeedSettings) {
  if (gear === 0) return 0;
  return speedMode === "fixed" ? fixedSpeed : GEAR_SPEED_TABLE[gearLevel][gear - 1]!;
}

/** The index of a speed among the steps, or -1. */
export const fixedStepOf = (speed: number) => FIXED_SPEED_STEPS.findIndex((step) => Math.abs(step - speed) < 0.001);

/** The parameter in which the robot stores these settings. */
export const JOYSTICK_SPEED_PARAM_KEY = "joystick_speed_param";

export const toParamValue = ({ speedMode, gearLevel, fixedSpeed }: SpeedSettings) => ({
  speed_mode: speedMode,
  gear_speed_level: gearLevel,
  fixed_speed: fixedSpeed,
});

/** Reads the settings that the robot has stored. Invalid values are replaced by their defaults. */
export function parseParamValue(value: unknown): SpeedSettings {
  const { speed_mode, gear_speed_level, fixed_speed } = Object(value) as Record<string, unknown>;
  const isStep = typeof fixed_speed === "number" && fixedStepOf(fixed_speed) >= 0;
  return {
    speedMode: speed_mode === "fixed" ? "fixed" : "gear",
    gearLevel: GEAR_SPEED_LEVELS.find((level) => level === gear_speed_level) ?? DEFAULT_GEAR_SPEED_LEVEL,
    fixedSpeed: isStep ? fixed_speed : DEFAULT_FIXED_SPEED,
  };
}
