import { type Body, type Data, done, type Part } from "./part";

export const visionState = {
  vision: { face_detect: true, action_mimic: false, gesture: false },
};

export function createVision({ state, change }: Body): Part {
  const toggle =
    (feature: keyof typeof state.vision) =>
    ({ enabled }: Data) => {
      change({ vision: { ...state.vision, [feature]: enabled } });
      return { ...done, agent_response: { data: { enabled: state.vision[feature] } } };
    };
  return {
    commands: {
      request_vision_config() {
        const features = Object.entries(state.vision).map(([feature, enabled]) => [feature, { enabled }]);
        return { ...done, agent_response: { data: Object.fromEntries(features) } };
      },
      request_vision_face_detect: toggle("face_detect"),
      request_vision_action_mimic: toggle("action_mimic"),
      request_vision_gesture: toggle("gesture"),
    },
  };
}
