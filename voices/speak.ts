import { execFileSync } from "node:child_process";
import { mkdirSync, readFileSync, rmSync, writeFileSync } from "node:fs";

import { encode, openFfmpegPage } from "../simulator/media/ffmpegPage";

/**
 * Each voice has a name, an accent and a variant of `espeak-ng`, a pitch from 0 to 99, and a number of words per
 * minute.
 */
const speakers: Record<string, [name: string, accent: string, variant: string, pitch: number, pace: number]> = {
  ethan: ["Ethan", "en-us", "Andy", 52, 165],
  aiden: ["Aiden", "en-us", "Michael", 60, 175],
  alek: ["Alek", "en-gb", "m3", 22, 140],
  andre: ["Andre", "en-us", "Gene", 30, 140],
  ryan: ["Ryan", "en-gb", "Lee", 45, 190],
  emilien: ["Emilien", "en-gb", "Hugo", 42, 150],
  maia: ["Maia", "en-us", "Annie", 50, 155],
  jennifer: ["Jennifer", "en-us", "Linda", 46, 165],
  katerina: ["Katerina", "en-gb", "Steph", 30, 140],
  mia: ["Mia", "en-us", "f2", 58, 145],
  serena: ["Serena", "en-gb", "Alicia", 62, 150],
  sohee: ["Sohee", "en-us", "anika", 72, 175],
};

/** `npm run voices` records the samples with which users choose a robot's voice. It needs `espeak-ng`. */
async function speak() {
  const folder = "assets/config/voices";
  mkdirSync(folder, { recursive: true });
  const page = await openFfmpegPage();
  for (const [key, [name, accent, variant, pitch, pace]] of Object.entries(speakers)) {
    const say = (language: string, text: string, wordsAMinute: number) => {
      const file = `${folder}/${key}.wav`;
      const options = ["-v", `${language}+${variant}`, "-p", String(pitch), "-s", String(wordsAMinute), "-w", file];
      execFileSync("espeak-ng", [...options, text]);
      const bytes = Array.from(readFileSync(file));
      rmSync(file);
      return bytes;
    };
    const inputs = {
      "english.wav": say(accent, `Hello, I am ${name}. What shall we do today?`, pace),
      "chinese.wav": say("cmn", "你好，我们今天做什么？", pace),
    };
    await page.evaluate((inputs) => {
      const bytes = Object.entries(inputs).map(([name, values]) => [name, new Uint8Array(values)]);
      Object.assign(globalThis, { inputs: Object.fromEntries(bytes) });
    }, inputs);
    const join = "[0][1]concat=n=2:v=0:a=1,loudnorm=I=-18:TP=-2,aresample=22050";
    const args = `-i english.wav -i chinese.wav -filter_complex ${join} -ac 1 -b:a 32k`;
    writeFileSync(`${folder}/${key}.mp3`, Buffer.from(await encode(page, args, "clip.mp3")));
    console.log(`${folder}/${key}.mp3`);
  }
  await page.context().browser()!.close();
}

void speak();
