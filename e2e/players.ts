import { expect, type Page } from "@playwright/test";

/** A film or a song: the name of its file, where it stands in seconds, and whether it runs. */
type Player = { file: string; at: number; isPlaying: boolean };

/** Remembers all players of the page, also those that have no place on it. Before the page opens. */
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

/** Those that hold something by now. */
export const playersNow = (page: Page) =>
  page.evaluate(() =>
    (window as unknown as { players: HTMLMediaElement[] }).players
      .filter((player) => player.getAttribute("src"))
      .map((player): Player => {
        const file = decodeURIComponent(player.currentSrc.split("/").at(-1)!);
        return { file, at: player.currentTime, isPlaying: !player.paused && !player.ended };
      }),
  );

/** Where the test user's "Summer-Party" puts the beginning of its films and songs: the first song is cut by 2 s. */
const starts: Record<string, number> = {
  "disco_fever.mp4": 0,
  "HelloAll.mp4": 16,
  "bow.mp4": 20,
  "bright_morning.mp3": -2,
  "night_drive.mp3": 12,
};

/** What of it plays, and how many seconds the music is away from, or ahead of, where it belongs beside the film. */
export async function listen(page: Page) {
  const playing = (await playersNow(page)).filter(({ isPlaying }) => isPlaying);
  const [film = NaN, song = NaN] = playing.map(({ file, at }) => starts[file]! + at);
  return { files: playing.map(({ file }) => file), apart: Math.abs(film - song), ahead: song - film };
}

/** Waits until this film plays to this song, in step. */
export const inStep = (page: Page, files: string[]) =>
  expect(async () => {
    const heard = await listen(page);
    expect(heard.files).toEqual(files);
    expect(heard.apart).toBeLessThan(0.4);
  }).toPass();
