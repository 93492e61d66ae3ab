import { readFileSync } from "node:fs";

import type { MediaFile } from "@/platform/mediaLibrary";

import type { Call, Service } from "../service";
import { toWav } from "../wav";

const names = `Summer Lights.mp3
Drum Break (Studio Take 2, no click, 24 bit master).wav
月光下的城市.mp3
Paper Planes.mp3
Recording 2026-12-24.wav
Blue Hour.MP3
Voice memo.m4a
notification
春风十里.mp3
Tin Roof.mp3`.split("\n");
const more = ["Night Bus", "Harbour", "Kite", "Low Tide", "Marble", "Ninety Steps", "Overpass", "Quiet Car"];

/** The names of the sound files on the tablet: songs with other sounds between them, more than a list shows at once. */
const titles = [
  ...names,
  ...Array.from({ length: 64 }, (_, i) => `${more[i % more.length]} ${i + 1}.${i % 5 === 4 ? "ogg" : "mp3"}`),
];
const songs = [
  { file: "bright_morning.mp3", seconds: 16 },
  { file: "night_drive.mp3", seconds: 12 },
];
const isWave = (name: string) => name.endsWith(".wav");

export const phoneAudioAt = (address: string): MediaFile[] =>
  titles.map((name, i) => ({
    id: `audio-${i}`,
    name,
    address: `${address}/phone/audio/${i}/${encodeURIComponent(name)}`,
    // Some files do not contain their length.
    duration: name.startsWith("Recording") ? 0 : isWave(name) ? 3 : songs[i % 2]!.seconds,
  }));

export const phoneAudio: Service = {
  "GET /phone/audio/:id/:name": ({ params }: Call) => {
    const body = isWave(params.name!)
      ? beeps(3)
      : readFileSync(`simulator/media/songs/${songs[Number(params.id) % 2]!.file}`);
    return { headers: { "Content-Type": isWave(params.name!) ? "audio/wav" : "audio/mpeg" }, body };
  },
};

/** A sound file with a beep in each second. */
function beeps(seconds: number) {
  const rate = 8_000;
  const samples = Buffer.alloc(rate * seconds * 2);
  for (let i = 0; i < rate * seconds; i++) {
    const loudness = i % rate < rate / 4 ? 9_000 : 0;
    samples.writeInt16LE(Math.round(loudness * Math.sin((i / rate) * 880 * 2 * Math.PI)), i * 2);
  }
  return toWav(samples, rate);
}
