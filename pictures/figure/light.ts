import { clamp, dot, mix, plus, times, unit, type Vector } from "./vectors";

export type Material = { colour: string; gloss: number; shine: number };

/** The darkest colour, for contact shadows and places that no light reaches. */
export const ink = "#04050A";

const key = unit([-0.74, 0.6, 0.32]);

/**
 * The lights are fixed to the camera, so that every picture is lit in the same way: a large soft light from the upper
 * left, a cool thin edge from behind right, and less light towards the feet, which draws attention to the head and
 * hands.
 */
const light = {
  key: { from: key, power: 2.3, wrap: 0.12 },
  fill: { from: unit([0.2, 0.2, 0.95]), power: 0.17, wrap: 0.3 },
  glint: unit([key[0], key[1], key[2] + 1]),
  sky: 0.1,
  ground: 0.012,
  edges: [
    { from: unit([0.94, 0.3, -0.22]), power: 3.4, colour: "#BCD6FF" },
    { from: unit([-0.95, 0.2, -0.35]), power: 0.4, colour: "#FFFFFF" },
  ],
  fade: { none: -1.05, full: 0.7, left: 0.3 },
};

const linear = (hex: string) => {
  const channel = (start: number) => (parseInt(hex.slice(start, start + 2), 16) / 255) ** 2.2;
  return [channel(1), channel(3), channel(5)] as const;
};

/** Very bright light is compressed as on film, instead of being cut off. */
const film = (value: number) => (0.95 * value * (1 + value / 9.5)) / (1 + 0.59 * value);

export const toHex = (colour: Vector) =>
  "#" +
  colour
    .map((value) => Math.round(255 * clamp(film(value)) ** (1 / 2.2)))
    .map((value) => value.toString(16).padStart(2, "0"))
    .join("");

export const brightness = ([red, green, blue]: Vector) =>
  (0.3 * film(red) + 0.59 * film(green) + 0.11 * film(blue)) ** (1 / 2.2);

/** The colour of a lit surface. Its normal and its position are in the camera's coordinates. */
export function lit(normal: Vector, { colour, gloss, shine }: Material, [side, height]: Vector): Vector {
  const reach = ({ from, power, wrap }: typeof light.key) => clamp((dot(normal, from) + wrap) / (1 + wrap)) * power;
  const own = linear(colour);
  const soft = reach(light.key) + reach(light.fill) + mix(light.ground, light.sky, 0.5 + normal[1] / 2);
  const glint = clamp(dot(normal, light.glint)) ** gloss * shine;

  const edges = light.edges.map(({ from, power, colour: hue }): Vector => {
    const edge = clamp(dot(normal, from)) ** 1.4 * (1 - clamp(normal[2])) ** 2.6 * power;
    const taken = (channel: number) => edge * (0.1 + 0.6 * channel + 0.35 * shine);
    const [red, green, blue] = linear(hue);
    return [red * taken(own[0]), green * taken(own[1]), blue * taken(own[2])];
  });
  const sum = edges.reduce(plus, plus(times(own, soft), [glint, glint, glint]));

  const { none, full, left } = light.fade;
  const rise = clamp((height - none) / (full - none));
  const near = mix(1, 0.68, clamp(0.5 + side / 0.8));
  return times(sum, near * mix(left, 1, rise * rise * (3 - 2 * rise)));
}
