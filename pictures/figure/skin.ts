import type { Material } from "./light";
import type { Mark, Part, Spot } from "./part";
import type { Bone, Bones } from "./skeleton";

/** The eyes are open, closed or happy. With "unlit", they are open, but the light on the chest is off. */
export type Mood = "open" | "closed" | "happy" | "unlit";

/** With `isUnder`, the part is drawn just before the next one. */
export type BodyPart = Part & { bone: Bone; isUnder?: true };

/** The differences between the figures: proportions, colours, head and trunk. */
export type Skin = {
  bones: Bones;
  /** How thick the limbs are, compared with those of a Zefra. */
  girth: { arm: number; fore: number; thigh: number; shin: number; foot: number };
  materials: { shell: Material; sleeve: Material; hand: Material; joint: Material };
  trunk: (mood: Mood) => BodyPart[];
};

/** A seam all around a part. */
export const hoop = (u: number): Mark => ({ groove: [-80, 20, 90, 160, 260].map((angle): Spot => [u, angle]) });

type Lamp = { colour: string; glow: string };

/** The light on the chest. It is weak while the eyes are closed, and nearly invisible with "unlit". */
export function chestLamp({ colour, glow }: Lamp, mood: Mood): Lamp {
  const strength = { open: "", happy: "", closed: "40", unlit: "18" }[mood];
  return { colour: colour + strength, glow: glow + strength };
}

type Eyes = {
  u: number;
  angles: readonly [number, number];
  size: readonly [number, number];
  corner?: number;
  core?: string;
};

export function eyes({ u, angles, ...eye }: Eyes, mood: Mood, lamp: Lamp) {
  const bow = mood === "happy" ? 0.15 : -0.15;
  return angles.map((angle): Mark => {
    if (mood === "open" || mood === "unlit") return { lamp: [u, angle], ...eye, ...lamp };
    const lid = [-1, -0.5, 0, 0.5, 1].map((q): Spot => [u + bow * (0.5 - q * q), angle + q * 8.5]);
    return { groove: lid, colour: lamp.colour, width: 3.2 };
  });
}
