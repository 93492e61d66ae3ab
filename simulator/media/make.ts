import { mkdirSync, writeFileSync } from "node:fs";
import { dirname } from "node:path";

import { figureAt, videos, FRAMES_A_SECOND, stageOf } from "./video";
import { renderSong, songs } from "./songs";
import { drawFrame, encode, openFfmpegPage } from "./ffmpegPage";

function save(file: string, bytes: number[]) {
  const path = `simulator/media/${file}`;
  mkdirSync(dirname(path), { recursive: true });
  writeFileSync(path, Buffer.from(bytes));
  console.log(`${path}  ${Math.round(bytes.length / 1_024)} kB`);
}

/**
 * `npm run media` makes all videos, posters and songs. `npm run media disco night` makes those whose name contains one
 * of the words.
 */
async function make(words: string[]) {
  const isWanted = (name: string) => !words.length || words.some((word) => name.includes(word));
  const page = await openFfmpegPage();
  const render = (song: string) =>
    page.evaluate(
      `(${renderSong})(${JSON.stringify(songs[song])}).then((wave) => void ((globalThis.inputs ??= {})["song.wav"] = wave))`,
    );
  for (const { name, seconds, song, frames, posterFrame } of videos.filter((video) => isWanted(video.name))) {
    const stage = stageOf(name);
    for (let frame = 0; frame < frames; frame++) {
      const posterWidth = frame === posterFrame ? 468 : undefined;
      const file = `${String(frame).padStart(4, "0")}.jpg`;
      const poster = await drawFrame(page, { stage, figure: figureAt(name, frame), name: file, posterWidth });
      if (poster) save(`posters/${name}.webp`, poster);
    }
    if (song) await render(song);
    const sound = song ? `-stream_loop -1 -t ${seconds} -i song.wav -c:a aac -b:a 48k` : "";
    const args = `-loop 1 -framerate ${FRAMES_A_SECOND} -t ${seconds} -i %04d.jpg ${sound} -c:v libx264 -crf 27 -g ${FRAMES_A_SECOND} -pix_fmt yuv420p -movflags +faststart`;
    save(`videos/${name}.mp4`, await encode(page, args, "video.mp4"));
  }
  for (const name of Object.keys(songs).filter(isWanted)) {
    await render(name);
    save(`songs/${name}.mp3`, await encode(page, "-i song.wav -b:a 64k", "song.mp3"));
  }
  await page.context().browser()!.close();
}

void make(process.argv.slice(2));
