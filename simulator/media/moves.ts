import { poses } from "../../pictures/figure/poses";
import { type Pose, sides } from "../../pictures/figure/skeleton";

/** The robot takes `beats` to reach a pose. `lift` is how high it jumps on the way. */
export type Move = { pose: Pose; beats: number; lift?: number };

const gather: Pose = {
  armSwing: 40,
  armOut: 20,
  elbow: 100,
  grip: 50,
  legOut: 12,
  legSwing: 24,
  knee: 48,
  waistBend: 10,
  headNod: 8,
};
const groove: Pose = {
  legOutL: 20,
  kneeL: 46,
  legSwingL: 34,
  legOutR: 16,
  legSwingR: 20,
  kneeR: 34,
  armSwingL: 58,
  elbowL: 74,
  armOutL: 22,
  armSwingR: -28,
  elbowR: 84,
  armOutR: 34,
  grip: 50,
  waistTilt: -8,
  waistTurn: -16,
  headTurn: 16,
  waistBend: 8,
};
const cheer: Pose = { armOut: 146, elbow: 18, armTurn: 20, grip: 2, legOut: 22, headNod: -10 };
const ward: Pose = {
  legOutL: 38,
  legSwingL: 34,
  kneeL: 62,
  legOutR: 36,
  legSwingR: 10,
  kneeR: 16,
  armOutL: 84,
  elbowL: 22,
  palmL: 40,
  armOutR: 70,
  armTurnR: 40,
  elbowR: 40,
  grip: 4,
  waistTurn: 18,
  headTurn: 22,
};
const push: Pose = { armSwing: 82, elbow: 18, armOut: 8, grip: 2, legOut: 18, legSwing: 22, knee: 40, waistBend: 4 };
const guard: Pose = { armSwing: 46, armOut: 22, elbow: 108, grip: 60, legOut: 18, legSwing: 26, knee: 44, headNod: 4 };
const kick: Pose = { ...guard, legSwingL: 92, kneeL: 4, legOutL: 14, legSwingR: 0, kneeR: 14, waistBend: -8, lean: -6 };
const bow: Pose = { waistBend: 38, headNod: 22, armSwingR: 40, elbowR: 96, armTurnR: -40, armOutL: 14, legOut: 3 };
const { stand, wave, dance, disco } = poses;
const waveBack: Pose = { ...wave, elbowR: 96, headTilt: 7 };

function mirror(pose: Pose): Pose {
  const turned = ["waistTurn", "waistTilt", "headTurn", "headTilt", "roll", "turn"];
  const swapped = (joint: string) => joint.replace(/[LR]$/, (side) => (side === "L" ? "R" : "L"));
  return Object.fromEntries(
    Object.entries(pose).map(([joint, angle]) => [swapped(joint), turned.includes(joint) ? -angle : angle]),
  );
}
const steps = (beats: number, ...poses: Pose[]): Move[] => poses.map((pose) => ({ pose, beats }));
const bothWays = (moves: Move[]) => [...moves, ...moves.map((move) => ({ ...move, pose: mirror(move.pose) }))];
const jump = (pose: Pose, lift: number): Move => ({ pose, beats: 1, lift });

const firstStep: Move[] = [
  ...steps(2, stand, wave),
  ...steps(1, waveBack, wave),
  ...steps(2, stand),
  ...Array.from({ length: 5 }, () => bothWays(steps(1, poses.walk))).flat(),
];

/** The robot's moves in each video, which repeats them until its end. */
export const dances = {
  disco: bothWays([...steps(1, disco, gather, disco, gather), ...steps(2, dance, gather)]),
  groove: [...bothWays(steps(1, groove, gather)), jump(cheer, 0.16), ...steps(1, gather, mirror(groove), gather)],
  "tai-chi": bothWays(steps(4, ward, push)),
  "kung-fu": bothWays(steps(1, kick, guard, push, guard)),
  cheer: [jump(cheer, 0.14), ...steps(1, gather, cheer, gather)],
  wave: [...steps(1, wave, waveBack, wave, waveBack), ...steps(2, wave, stand)],
  bow: steps(2, bow, bow, stand, stand),
  "pemko-disco": bothWays(steps(1, disco, gather, disco, gather)),
  "pemko-groove": [...bothWays(steps(1, groove, gather)), jump(cheer, 0.1), ...steps(1, gather, dance, gather)],
  "first-step": firstStep,
  "pemko-first-step": firstStep,
  "pemko-wave": [...steps(1, wave, waveBack, wave, waveBack), ...steps(2, wave, stand)],
} satisfies Record<string, Move[]>;
export type VideoName = keyof typeof dances;

const limbJoints = ["armSwing", "armOut", "armTurn", "elbow", "palm", "grip", "legSwing", "legOut", "knee"] as const;
const bodyJoints = [
  "waistBend",
  "waistTurn",
  "waistTilt",
  "headNod",
  "headTurn",
  "headTilt",
  "turn",
  "lean",
  "roll",
] as const;

/** A pose between two others. `share` is 0 for the first and 1 for the second. */
export function between(from: Pose, to: Pose, share: number): Pose {
  const pose: Pose = {};
  const mix = (a: number, b: number) => a + (b - a) * share;
  for (const joint of bodyJoints) pose[joint] = mix(from[joint] ?? 0, to[joint] ?? 0);
  for (const joint of limbJoints) {
    const rest = joint === "grip" ? 14 : 0;
    for (const [side] of sides) {
      const of = (pose: Pose) => pose[`${joint}${side}`] ?? pose[joint] ?? rest;
      pose[`${joint}${side}`] = mix(of(from), of(to));
    }
  }
  return pose;
}
