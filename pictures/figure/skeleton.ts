import { move, place, size, turnX, turnY, turnZ, type Placement } from "./placement";
import type { Vector } from "./vectors";

export type Side = "L" | "R";
export const sides = [
  ["L", 1],
  ["R", -1],
] as const;

type BodyJoint =
  "waistBend" | "waistTurn" | "waistTilt" | "headNod" | "headTurn" | "headTilt" | "turn" | "lean" | "roll" | "ankleOut";
type LimbJoint =
  | "armSwing"
  | "armOut"
  | "armTurn"
  | "elbow"
  | "palm"
  | "wrist"
  | "grip"
  | "legSwing"
  | "legOut"
  | "legTurn"
  | "knee"
  | "ankle";

/**
 * Joint angles in degrees. Positive angles swing a limb forwards (`armSwing`), away from the body (`armOut`), or turn
 * it outwards (`armTurn`), and bend joints such as `elbow`. An L or R at the end moves only one side. Feet stay level
 * unless `ankle` is set.
 */
export type Pose = { [joint in BodyJoint | LimbJoint | `${LimbJoint}${Side}`]?: number };

/** Lengths in metres. `shoulder` is the position of the shoulder relative to the lower end of the chest. */
export type Bones = {
  hip: number;
  thigh: number;
  shin: number;
  waist: number;
  chest: number;
  shoulder: readonly [number, number];
  upper: number;
  fore: number;
  neck: number;
  headSize: number;
  handSize: number;
};

/** Where each finger starts on the hand. */
export const fingers = [
  [-0.086, 0.031],
  [-0.088, 0.0105],
  [-0.086, -0.0105],
  [-0.08, -0.031],
] as const;

type Finger = `${"finger" | "tip"}${number}`;
export type LimbBone = "girdle" | "upper" | "fore" | "hand" | "thumb" | "thigh" | "shin" | "foot" | Finger;
export type Bone = "pelvis" | "chest" | "neck" | "head" | `${LimbBone}${Side}`;
export type Skeleton = Map<Bone, Placement>;

function addArm(skeleton: Skeleton, chest: Placement, bones: Bones, pose: Pose, side: Side, s: 1 | -1) {
  const of = (joint: LimbJoint) => pose[`${joint}${side}`] ?? pose[joint] ?? 0;
  const add = (bone: LimbBone, ...steps: Placement[]) => {
    const placement = place(...steps);
    skeleton.set(`${bone}${side}`, placement);
    return placement;
  };

  const [x, y] = bones.shoulder;
  const girdle = add("girdle", chest, move(s * x, y, 0));
  const upper = add("upper", girdle, turnX(-of("armSwing")), turnZ(s * of("armOut")), turnY(s * of("armTurn")));
  const fore = add("fore", upper, move(0, -bones.upper, 0), turnX(-of("elbow")));
  const wrist = place(fore, move(0, -bones.fore, 0), turnY(s * of("palm")));
  const hand = add("hand", wrist, turnZ(-s * of("wrist")), size(bones.handSize));

  const grip = pose[`grip${side}`] ?? pose.grip ?? 14;
  fingers.forEach(([low, aside], i) => {
    const finger = add(`finger${i}`, hand, move(-s * 0.002, low, aside), turnZ(-s * grip));
    add(`tip${i}`, finger, move(0, -0.04, 0), turnZ(-s * (grip * 1.3 + 6)));
  });
  add("thumb", hand, move(-s * 0.006, -0.035, 0.036), turnX(-38), turnZ(-s * (8 + grip / 2)));
}

function addLeg(skeleton: Skeleton, pelvis: Placement, bones: Bones, pose: Pose, side: Side, s: 1 | -1) {
  const of = (joint: LimbJoint) => pose[`${joint}${side}`] ?? pose[joint] ?? 0;
  const level = (pose.lean ?? 0) + of("knee") - of("legSwing");
  const ankle = pose[`ankle${side}`] ?? pose.ankle ?? level;

  const hip = place(pelvis, move(s * bones.hip, 0, 0), turnX(-of("legSwing")), turnZ(s * of("legOut")));
  const thigh = place(hip, turnY(s * of("legTurn")));
  const shin = place(thigh, move(0, -bones.thigh, 0), turnX(of("knee")));
  const foot = place(shin, move(0, -bones.shin, 0), turnX(-ankle), turnZ(-s * (pose.ankleOut ?? of("legOut"))));
  skeleton.set(`thigh${side}`, thigh).set(`shin${side}`, shin).set(`foot${side}`, foot);
}

/** The position of every bone in a pose, with the pelvis at `origin`. */
export function createSkeleton(bones: Bones, pose: Pose, origin: Vector): Skeleton {
  const of = (joint: BodyJoint) => pose[joint] ?? 0;
  const pelvis = place(move(...origin), turnY(of("turn")), turnX(of("lean")), turnZ(of("roll")));
  const waist = place(pelvis, move(0, bones.waist, 0), turnY(of("waistTurn")));
  const chest = place(waist, turnX(of("waistBend")), turnZ(of("waistTilt")));
  const neck = place(chest, move(0, bones.chest, 0), turnX(of("headNod") / 3));
  const skull = place(neck, move(0, bones.neck, 0), turnY(of("headTurn")), turnX((of("headNod") * 2) / 3));
  const head = place(skull, turnZ(of("headTilt")), size(bones.headSize));

  const skeleton: Skeleton = new Map<Bone, Placement>([
    ["pelvis", pelvis],
    ["chest", chest],
    ["neck", neck],
    ["head", head],
  ]);
  for (const [side, s] of sides) {
    addArm(skeleton, chest, bones, pose, side, s);
    addLeg(skeleton, pelvis, bones, pose, side, s);
  }
  return skeleton;
}
