import { mkdirSync, writeFileSync } from "node:fs";
import { dirname } from "node:path";

import { chromium, type Page } from "@playwright/test";

import { findChromium } from "../e2e/findChromium";
import type { Pictures } from "./picture";
import { appPictures, simulatorPictures } from "./rooms";

const picturesOf = (folder: string, rooms: Record<string, Pictures>) =>
  Object.entries(rooms).flatMap(([room, pictures]) =>
    Object.entries(pictures).flatMap(([name, { density = 2, draw, light, ...size }]) => {
      const file = `${folder}/${room}/${name}`;
      return [
        ...(draw ? [{ file, size, density, content: draw, isLight: false }] : []),
        ...(light ? [{ file: `${file}-light`, size, density: 1, content: light, isLight: true }] : []),
      ];
    }),
  );
const pictures = [...picturesOf("assets", appPictures), ...picturesOf("simulator/media", simulatorPictures)];

async function toWebp(page: Page, { size: { width, height }, density, content, isLight }: (typeof pictures)[number]) {
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}">${content()}</svg>`;
  const size = { width: Math.round(width * density), height: Math.round(height * density) };
  const data = await page.evaluate(
    async ({ svg, size, isLight }) => {
      const sized = svg.replace("<svg", `<svg width="${size.width}" height="${size.height}"`);
      const image = new Image();
      image.src = `data:image/svg+xml,${encodeURIComponent(sized)}`;
      await image.decode();
      const canvas = Object.assign(document.createElement("canvas"), size);
      // Eight bits per colour are too few for soft edges and dark gradients.
      const fine = canvas.getContext("2d", { colorType: "float16" }) as CanvasRenderingContext2D;
      fine.drawImage(image, 0, 0);
      if (!isLight) return canvas.toDataURL("image/webp", 0.9).split(",")[1]!;

      // Lossless files have only eight bits per colour, so a fine pattern imitates the shades in between.
      const { data } = fine.getImageData(0, 0, size.width, size.height, { pixelFormat: "rgba-float16" });
      const dithered = Uint8ClampedArray.from(data, (value, i) => {
        const [x, y] = [(i >> 2) % size.width, Math.floor((i >> 2) / size.width)];
        return Math.floor(255 * value + [0.125, 0.625, 0.875, 0.375][(x % 2) + 2 * (y % 2)]!);
      });
      const flat = Object.assign(document.createElement("canvas"), size);
      flat.getContext("2d")!.putImageData(new ImageData(dithered, size.width), 0, 0);
      return flat.toDataURL("image/webp", 1).split(",")[1]!;
    },
    { svg, size, isLight },
  );
  return Buffer.from(data, "base64");
}

/**
 * `npm run pictures` draws all pictures, `npm run pictures home lying` those that have one of the words in their path.
 */
async function draw(words: string[]) {
  const browser = await chromium.launch({ executablePath: findChromium() });
  const page = await browser.newPage();
  for (const picture of pictures) {
    if (words.length && !words.some((word) => picture.file.includes(word))) continue;
    const file = `${picture.file}.webp`;
    const content = await toWebp(page, picture);
    mkdirSync(dirname(file), { recursive: true });
    writeFileSync(file, content);
    const { width, height } = picture.size;
    console.log(`${file}  ${width} × ${height}  ${Math.round(content.length / 1024)} kB`);
  }
  await browser.close();
}

draw(process.argv.slice(2));
