import { createRequire } from "node:module";
import { dirname } from "node:path";

import { chromium, type Page } from "@playwright/test";

import { findChromium } from "../../e2e/findChromium";

const FFMPEG = dirname(createRequire(__filename).resolve("@ffmpeg/core"));

/** Opens a page with the same FFmpeg as the app. */
export async function openFfmpegPage() {
  const browser = await chromium.launch({ executablePath: findChromium() });
  const page = await browser.newPage();
  await page.route("http://studio/**", (route) => {
    const name = new URL(route.request().url()).pathname.slice(1);
    if (!name) return route.fulfill({ contentType: "text/html", body: "<!doctype html>" });
    return route.fulfill({ path: name === "worker.js" ? "public/ffmpeg/worker.js" : `${FFMPEG}/${name}` });
  });
  // The page needs `__name`, because `tsx` adds calls of this function to all others.
  await page.addInitScript("globalThis.__name = (value) => value");
  await page.goto("http://studio/");
  return page;
}

/** Makes FFmpeg create a file from those in the page's `inputs`, and then empties `inputs`. */
export const encode = (page: Page, args: string, output: string) =>
  page.evaluate(
    async ({ args, output }) => {
      const held = globalThis as unknown as { inputs: Record<string, Uint8Array>; worker?: Worker };
      const worker = (held.worker ??= new Worker("/worker.js"));
      const done = new Promise<{ log: string; output?: Uint8Array }>((resolve, reject) => {
        worker.onmessage = ({ data }) => resolve(data);
        worker.onerror = ({ message }) => reject(new Error(message));
      });
      worker.postMessage({ tool: "exec", args: [...args.split(/ +/), output], inputs: held.inputs, output });
      const result = await done;
      held.inputs = {};
      if (!result.output) throw new Error(result.log);
      return Array.from(result.output);
    },
    { args, output },
  );

/**
 * Draws a frame in the page, with the robot's reflection on the floor. With `posterWidth`, it also resolves to a still
 * picture.
 */
export const drawFrame = (page: Page, frame: { stage: string; figure: string; name: string; posterWidth?: number }) =>
  page.evaluate(async ({ stage, figure, name, posterWidth }) => {
    const held = globalThis as unknown as { inputs?: Record<string, Uint8Array>; pictures?: Map<string, ImageBitmap> };
    const read = async (svg: string) => {
      const image = new Image();
      image.src = `data:image/svg+xml,${encodeURIComponent(svg)}`;
      await image.decode();
      return image;
    };
    const pictures = (held.pictures ??= new Map());
    if (!pictures.has(stage)) pictures.set(stage, await createImageBitmap(await read(stage)));
    const robot = await read(figure);
    const { width, height } = robot;
    const canvas = new OffscreenCanvas(width, height);
    const context = canvas.getContext("2d")!;
    context.drawImage(pictures.get(stage)!, 0, 0);
    context.globalAlpha = 0.14;
    context.setTransform(1, 0, 0, -1, 0, height * 1.8);
    context.drawImage(robot, 0, 0);
    context.resetTransform();
    context.globalAlpha = 1;
    context.drawImage(robot, 0, 0);
    const bytes = async (source: OffscreenCanvas, type: string, quality: number) =>
      new Uint8Array(await (await source.convertToBlob({ type, quality })).arrayBuffer());
    (held.inputs ??= {})[name] = await bytes(canvas, "image/jpeg", 0.97);
    if (!posterWidth) return undefined;
    const poster = new OffscreenCanvas(posterWidth, Math.round((posterWidth * height) / width));
    poster.getContext("2d")!.drawImage(canvas, 0, 0, poster.width, poster.height);
    return Array.from(await bytes(poster, "image/webp", 0.85));
  }, frame);
