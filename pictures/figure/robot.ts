import type { Camera } from "./camera";
import { ink } from "./light";
import { limbs } from "./limbs";
import { mannequin } from "./mannequin";
import { section } from "./part";
import { pemko } from "./pemko";
import { at, type Placement } from "./placement";
import { patch } from "./props";
import type { Item } from "./scene";
import { drawShell } from "./shell";
import { createSkeleton, type Pose, type Skeleton } from "./skeleton";
import type { BodyPart, Mood } from "./skin";
import { zefra } from "./zefra";

const skins = { zefra, pemko, mannequin };

const boneOf = (skeleton: Skeleton, part: BodyPart): Placement => skeleton.get(part.bone)!;

function lowestPoint(parts: BodyPart[], skeleton: Skeleton) {
  const heights = parts.flatMap((part) =>
    part.rings.flatMap((_, u) => {
      const edge = section(part, u);
      return [0, 90, 180, 270].map((angle) => at(boneOf(skeleton, part), edge(angle))[1]);
    }),
  );
  return Math.min(...heights);
}

/** The closer a bone is to the floor, the darker and smaller its shadow is. */
const shadows = (skeleton: Skeleton) =>
  [...skeleton]
    .filter(([bone]) => /^(head|chest|pelvis|thigh|shin|foot|hand)/.test(bone))
    .flatMap(([bone, placement]) => {
      const [x, y, z] = at(placement, bone.startsWith("foot") ? [0, -0.07, 0.04] : [0, 0, 0]);
      const opacity = 0.85 * Math.exp(-4.5 * Math.max(0, y - 0.05));
      return opacity > 0.05 ? [patch([x, z], { radius: 0.17 + y * 0.5, colour: ink, opacity })] : [];
    });

type Stance = {
  mood?: Mood;
  /** The position on the floor, in metres to the left and to the front. */
  at?: readonly [number, number];
  /** In metres: the distance from the floor to the figure's lowest point. */
  lift?: number;
};

type Line = keyof typeof skins;

/** The parts of a figure, and its bones in this pose. Its lowest point is moved to the floor. */
function place(line: Line, pose: Pose, { mood = "open", at: [x, z] = [0, 0], lift = 0 }: Stance, isNear = false) {
  const skin = skins[line];
  const parts = [...skin.trunk(mood), ...limbs(skin, isNear)];
  const lowest = lowestPoint(parts, createSkeleton(skin.bones, pose, [0, 0, 0]));
  return { parts, skeleton: createSkeleton(skin.bones, pose, [x, lift - lowest, z]) };
}

/** A robot, or the mannequin that represents a person, with the shadows on the floor. */
export function robot(line: Line, pose: Pose, stance: Stance = {}): Item {
  return (camera: Camera) => {
    const { parts, skeleton } = place(line, pose, stance, camera.scale > 230);
    const drawn = parts.map((part) => drawShell(part, boneOf(skeleton, part), camera));
    const sorted = drawn.map((piece, i) =>
      parts[i]!.isUnder ? { ...piece, depth: drawn[i + 1]!.depth - 1e-4 } : piece,
    );
    return [...sorted, ...shadows(skeleton).flatMap((shadow) => shadow(camera))];
  };
}

/** In design pixels: the radius of the mark on each joint. */
const joints = { upper: 11, fore: 9, thigh: 11, shin: 9, foot: 7 };

/**
 * The marks on the joints of a figure, which are drawn above everything else: a dark disc, a thin ring and a green
 * point.
 */
export function jointMarks(line: Line, pose: Pose, stance: Stance): Item {
  return ({ see, inView }: Camera) => {
    const { skeleton } = place(line, pose, stance);
    return Object.entries(joints).flatMap(([bone, r]) =>
      ["L", "R"].map((side) => {
        const [x, y] = see(inView(at(skeleton.get(`${bone}${side}` as BodyPart["bone"])!, [0, 0, 0])));
        const circle = (k: number) => `M${x - k} ${y}a${k} ${k} 0 1 0 ${2 * k} 0a${k} ${k} 0 1 0 ${-2 * k} 0Z`;
        return {
          depth: 99,
          shapes: [
            { d: circle(r), fill: "#0A0B0FB0" },
            { d: circle(r), stroke: "#F5F5F5", width: 1.5, opacity: 0.9 },
            { d: circle(2.4), fill: "#1AC49F" },
          ],
        };
      }),
    );
  };
}
