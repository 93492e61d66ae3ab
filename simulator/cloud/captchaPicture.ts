import { colourPng } from "./png";

/** Pixels per unit. In units, the picture is 310 × 155, and the strip with the piece is 47 wide. */
const DENSITY = 2;
const WIDTH = 310;
const HEIGHT = 155;
const STRIP = 47;

type Colour = readonly [number, number, number];

const hex = (text: string): Colour => [0, 2, 4].map((i) => parseInt(text.slice(i, i + 2), 16) / 255) as never;
function mix(from: Colour, to: Colour, share: number): Colour {
  const part = Math.min(Math.max(share, 0), 1);
  return [from[0] + (to[0] - from[0]) * part, from[1] + (to[1] - from[1]) * part, from[2] + (to[2] - from[2]) * part];
}
/** Returns 0 outside of a shape, and 1 inside. Between them is a soft edge, half a unit wide. */
const inside = (distance: number) => Math.min(Math.max(0.5 - distance * DENSITY, 0), 1);

const [night, dusk, dawn] = [hex("27305E"), hex("B4617F"), hex("F0A868")];
const [glow, sunlight, haze] = [hex("FFD9A0"), hex("FFF1D2"), hex("D98A7C")];

/** Hills in the evening. `seed` moves the hills and the sun, so that no two puzzles look the same. */
function landscape(seed: number) {
  const sun = { x: 60 + ((seed * 97) % 190), y: 46 + ((seed * 31) % 20) };
  const hills = [
    { level: 82, height: 16, width: 62, colour: hex("5B4A7E") },
    { level: 102, height: 14, width: 44, colour: hex("3A3F68") },
    { level: 124, height: 11, width: 33, colour: hex("232B4A") },
    { level: 143, height: 7, width: 21, colour: hex("141A30") },
  ].map(({ level, height, width, colour }) => {
    const ridge = Array.from({ length: WIDTH * DENSITY }, (_, column) => {
      const place = column / DENSITY / width + seed * level;
      return level - height * (Math.sin(place) * 0.6 + Math.sin(place * 2.3 + 1) * 0.3 + Math.sin(place * 5.1) * 0.1);
    });
    return { ridge, colour };
  });
  return (x: number, y: number): Colour => {
    const far = Math.hypot(x - sun.x, y - sun.y);
    const sky = mix(night, mix(dusk, dawn, (y - 55) / 45), y / 78);
    let colour = mix(mix(sky, glow, 0.55 * Math.exp(-((far / 52) ** 2))), sunlight, inside(far - 15));
    for (const hill of hills) {
      const below = y - (hill.ridge[x * DENSITY] ?? 0);
      if (below > -1) colour = mix(colour, mix(hill.colour, haze, 0.28 * Math.exp(-below / 16)), inside(-below));
    }
    return colour;
  };
}

/**
 * How far a point is outside the puzzle piece at 0, 0. The piece is a rounded square with a knob at the top and at the
 * right, and a notch at the bottom.
 */
function outsidePiece(x: number, y: number) {
  const [half, corner] = [16, 4];
  const [dx, dy] = [Math.abs(x - 18) - half + corner, Math.abs(y - 27) - half + corner];
  const square = Math.hypot(Math.max(dx, 0), Math.max(dy, 0)) + Math.min(Math.max(dx, dy), 0) - corner;
  const knobs = Math.min(Math.hypot(x - 18, y - 7.5), Math.hypot(x - 37.5, y - 27)) - 6.5;
  const notch = 6 - Math.hypot(x - 18, y - 40);
  return Math.max(Math.min(square, knobs), notch);
}

/** The picture with a hole at `x`, and the strip with the piece cut out of it, each as a PNG in Base64. */
export function drawPuzzle(x: number) {
  const seed = Math.random() * 10;
  const top = 20 + Math.random() * 70;
  const colourAt = landscape(seed);
  const draw = (width: number, pixelAt: (x: number, y: number) => readonly [number, number, number, number]) =>
    colourPng(width * DENSITY, HEIGHT * DENSITY, (column, row) => pixelAt(column / DENSITY, row / DENSITY)).toString(
      "base64",
    );

  const originalImageBase64 = draw(WIDTH, (column, row) => {
    const outside = outsidePiece(column - x, row - top);
    const hole = mix(colourAt(column, row), hex("0A0B0F"), 0.66 * inside(outside));
    return [...mix(hole, hex("F5F5F5"), 0.7 * inside(Math.abs(outside) - 0.5)), 1];
  });
  const jigsawImageBase64 = draw(STRIP, (column, row) => {
    const outside = outsidePiece(column, row - top);
    const edge = mix(colourAt(column + x, row), hex("FFFFFF"), 0.9 * inside(Math.abs(outside + 0.6) - 0.7));
    return [...edge, inside(outside - 0.3)];
  });
  return { originalImageBase64, jigsawImageBase64 };
}
