import { expect, type Page } from "@playwright/test";

/** A video or a song: the name of its file, its position in seconds, and whether it is playing. */
type Player = { file: string; at: number; isPlaying: boolean };

/** Remembers all players of the page, even those that are not in the document. Call this before the page opens. */
export const watchPlayers = (page: Page) =>
  page.addInitScript(() => {
    const players: HTMLMediaElement[] = [];
    const createElement = document.createElement;
    document.createElement = function (this: Document, ...args: Parameters<typeof createElement>) {
      const element = createElement.apply(this, args);
      if (element instanceof HTMLMediaElement) players.push(element);
      return element;
    } as typeof createElement;
    Object.assign(window, { players });
  });

/** The players that have a file now. */
export const playersNow = (page: Page) =>
  page.evaluate(() =>
    (window as unknown as { players: HTMLMediaElement[] }).players
      .filter((player) => player.getAttribute("src"))
      .map((player): Player => {
        const file = decodeURIComponent(player.currentSrc.split("/").at(-1)!);
        return { file, at: player.currentTime, isPlaying: !player.paused && !player.ended };
      }),
  );

/**
 * Where each video and song starts in the test user's "Summer-Party", in seconds. The first 2 s of the first song are
 * cut off.
 */
const starts: Record<string, number> = {
  "disco_fever.mp4": 0,
  "HelloAll.mp4": 16,
  "bow.mp4": 20,
  "bright_morning.mp3": -2,
  "night_drive.mp3": 12,
};

/** The files of "Summer-Party" that are playing, and how many seconds the music is ahead of the video. */
export async function measureSync(page: Page) {
  const playing = (await playersNow(page)).filter(({ isPlaying }) => isPlaying);
  const [video = NaN, song = NaN] = playing.map(({ file, at }) => starts[file]! + at);
  return { files: playing.map(({ file }) => file), ahead: song - video };
}

/** Waits until exactly this video and this song play in sync. */
export const inStep = (page: Page, files: string[]) =>
  expect(async () => {
    const heard = await measureSync(page);
    expect(heard.files).toEqual(files);
    expect(Math.abs(heard.ahead)).toBeLessThan(0.4);
  }).toPass();
