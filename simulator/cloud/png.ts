import { crc32, deflateSync } from "node:zlib";

type Pixel = readonly [red: number, green: number, blue: number, alpha: number];

/** A PNG in colour. `pixelAt` returns the colour of each pixel, in values from 0 to 1. */
export function colourPng(width: number, height: number, pixelAt: (x: number, y: number) => Pixel) {
  const rows = Buffer.alloc((width * 4 + 1) * height);
  let end = 0;
  for (let y = 0; y < height; y++) {
    rows[end++] = 0; // no filter
    for (let x = 0; x < width; x++)
      for (const value of pixelAt(x, y)) rows[end++] = Math.round(Math.min(Math.max(value, 0), 1) * 255);
  }
  return fileOf(width, height, COLOUR_WITH_ALPHA, rows);
}

const GREY = 0;
const COLOUR_WITH_ALPHA = 6;

/** A PNG with one byte per pixel, from black to white. */
export function greyPng(width: number, height: number, pixels: Uint8Array) {
  const rows = Buffer.alloc((width + 1) * height);
  for (let y = 0; y < height; y++) rows.set(pixels.subarray(y * width, (y + 1) * width), y * (width + 1) + 1);
  return fileOf(width, height, GREY, rows);
}

function fileOf(width: number, height: number, kind: number, rows: Buffer) {
  const header = Buffer.alloc(13);
  header.writeUInt32BE(width, 0);
  header.writeUInt32BE(height, 4);
  header.set([8, kind], 8); // 8 bits for each value
  const signature = Buffer.from([0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a]);
  const parts = [chunk("IHDR", header), chunk("IDAT", deflateSync(rows)), chunk("IEND", Buffer.alloc(0))];
  return Buffer.concat([signature, ...parts]);
}

function chunk(name: string, data: Buffer) {
  const content = Buffer.concat([Buffer.from(name), data]);
  const frame = Buffer.alloc(content.length + 8);
  frame.writeUInt32BE(data.length, 0);
  content.copy(frame, 4);
  frame.writeUInt32BE(crc32(content), content.length + 4);
  return frame;
}
