import { readFileSync } from "node:fs";
import { inflateSync } from "node:zlib";

/** The robot's map of a floor: one byte for each square, row by row from the top. */
export type Floor = { width: number; height: number; squares: Uint8Array };

/** In metres: the width of a square. */
export const RESOLUTION = 0.05;
/** What the byte of a square can mean. */
export const UNKNOWN = 205;
export const WALL = 0;

/**
 * In metres: the position of the floor's lower left corner, if the robot counts from the square in column x and row y.
 */
export const originOf = ({ height }: Floor, [x, y]: readonly [x: number, y: number]): [x: number, y: number] => [
  -x * RESOLUTION,
  -(height - 1 - y) * RESOLUTION,
];

/** Reads one of the pictures next to this file, which are grey PNGs without filters. */
export function readFloorPlan(name: "museum" | "showroom"): Floor {
  const file = readFileSync(`simulator/robot/maps/${name}.png`);
  const [width, height] = [file.readUInt32BE(16), file.readUInt32BE(20)];
  const parts: Buffer[] = [];
  for (let at = 8; at < file.length; at += 12 + file.readUInt32BE(at)) {
    if (file.toString("latin1", at + 4, at + 8) === "IDAT")
      parts.push(file.subarray(at + 8, at + 8 + file.readUInt32BE(at)));
  }
  const rows = inflateSync(Buffer.concat(parts));
  const squares = new Uint8Array(width * height);
  for (let y = 0; y < height; y++) squares.set(rows.subarray(y * (width + 1) + 1, (y + 1) * (width + 1)), y * width);
  return { width, height, squares };
}
