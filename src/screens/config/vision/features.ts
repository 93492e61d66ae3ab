import { robotApi } from "@/robot-link";

const features = {
  face: { field: "face_detect", request: robotApi.requestVisionFaceDetect },
  imitation: { field: "action_mimic", request: robotApi.requestVisionActionMimic },
  gesture: { field: "gesture", request: robotApi.requestVisionGesture },
} as const;

/** What the robot can do with its camera. */
export type Feature = keyof typeof features;
export const FEATURES = Object.keys(features) as Feature[];
/** Those that the robot has told of. */
export type Enabled = Partial<Record<Feature, boolean>>;

export async function readFeatures(): Promise<Enabled> {
  const { data } = await robotApi.requestVisionConfig();
  const states = FEATURES.map((feature) => [feature, data.agent_response?.data?.[features[feature].field]?.enabled]);
  return Object.fromEntries(states.filter(([, enabled]) => typeof enabled === "boolean"));
}

export const nameOf = (feature: Feature) => `set vision ${features[feature].field}`;

/** Gives back what the robot says that it does now. An answer that names no state is none. */
export async function requestFeature(feature: Feature, enabled: boolean) {
  const { data } = await features[feature].request(enabled);
  const state = [data.agent_response?.data?.enabled, data.enabled].find((state) => typeof state === "boolean");
  if (state === undefined) throw new Error("The answer names no state");
  return state;
}
