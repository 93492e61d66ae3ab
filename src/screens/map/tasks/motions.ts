/** What the robot can do at a guide point, as the form offers it. */
export const motions = [
  "swag_dance",
  "high_five",
  "idol_dance_2",
  "bow",
  "shake_head",
  "blow_kisses_multi",
  "left_hand_side_heart",
  "wave_greet_bye",
  "idol_dance_1",
  "right_hand_side_heart",
  "curtain_bow",
  "hand_heart",
  "warm_up_dance",
  "this_way_please",
  "power_up_dance",
  "clap",
  "nod",
] as const;

export const isMotion = (name: string) => motions.some((motion) => motion === name);
