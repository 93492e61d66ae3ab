import type { Language } from "@/texts";

type Labels = Record<string, Record<Language, string>>;

/** Labels for the robot's states, by the names that the robot uses. */
export const ROBOT_STATUS_LABEL: Labels = {
  Damped: { zh: "阻尼", en: "Damped" },
  ZeroTorque: { zh: "零力矩", en: "Zero Torque" },
  Calibration: { zh: "校零中", en: "Calibrating" },
  DevHightLevel: { zh: "高阶开发模式", en: "High-level Dev Mode" },
  DevLowLevel: { zh: "低阶开发模式", en: "Low-level Dev Mode" },
  Remote: { zh: "遥控模式", en: "Remote" },
  StandUp: { zh: "站起中", en: "Standing Up" },
  IkStand: { zh: "站立", en: "Standing" },
  Walk: { zh: "行走模式", en: "Walk" },
  HighkneeWalk: { zh: "高抬腿模式", en: "High-knee Walk" },
  LieDown: { zh: "躺着", en: "Lying Down" },
  Menu: { zh: "舞蹈/动作模式", en: "Dance/Motion Mode" },
  Teleoperation: { zh: "遥操作模式", en: "Teleoperation" },
  GCDance: { zh: "舞蹈模式", en: "Dance Mode" },
  NoActionLieDown: { zh: "躺着", en: "Lying Down" },
  FromBoxStandUp: { zh: "出箱中", en: "Standing from Box" },
  SitDown: { zh: "坐入箱中", en: "Sitting into Box" },
  SitStand: { zh: "站着", en: "Standing" },
  StandSit: { zh: "坐着", en: "Sitting" },
  MotionEdit: { zh: "动作执行", en: "Motion Execution" },
  LieSit: { zh: "坐着", en: "Sitting" },
  LBWalkException: { zh: "站立异常", en: "Stand Exception" },
  DampedException: { zh: "阻尼异常", en: "Damped Exception" },
  RecoveryException: { zh: "可恢复异常", en: "Recoverable Exception" },
  Teaching: { zh: "示教模式", en: "Teaching" },
  LowPower: { zh: "低功耗模式", en: "Low Power" },
};

export const WALK_GAIT_LABEL: Labels = {
  walk: { zh: "常规步态", en: "Normal Walk" },
  catwalk: { zh: "猫步步态", en: "Cat Walk" },
};

/** Unknown names are shown as they are. */
const labelIn = (labels: Labels, name: string, language: Language) => labels[name]?.[language] ?? name;

export const getRobotStatusLabel = (status: string, language: Language = "zh") =>
  labelIn(ROBOT_STATUS_LABEL, status, language);
export const getWalkGaitLabel = (gait: string, language: Language = "zh") => labelIn(WALK_GAIT_LABEL, gait, language);
