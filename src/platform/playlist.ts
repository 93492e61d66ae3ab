import { createStore } from "zustand/vanilla";

import { inTime } from "./inTime";
import type { createMedia, Media, MediaSource } from "./media";

/** A stretch of a film or a song. On the timeline it takes exactly `length` seconds, whatever its file holds. */
export type Clip = { id: string; uri: MediaSource; /** Seconds into the file. */ from?: number; length: number };

type Told = {
  /** The last clip is over. */
  onEnd(): void;
  onNext?(index: number): void;
  /** How long the file of a clip is, as far as it tells. */
  onLength?(clip: Clip, seconds: number): void;
  /** It can't be played: it stays black, or silent, for as long as it lasts. */
  onBroken?(clip: Clip): void;
  /** Where the track stands that this one goes along with, if there is one. */
  follow?(): number | undefined;
  /** So many seconds before its time at most, the next clip is set going: players need a moment. Nobody may hear that. */
  headStart?: number;
};

/** A player, and the file in it. */
type Seat<Player> = { media: Player; uri?: MediaSource; state: "loading" | "ready" | "broken"; turn?: object };

/** How near its end a clip gives way to the next. */
const EARLY = 0.005;
/** A film that is over shows the picture before that. */
const LAST_PICTURE = 0.03;
/** Where it stands that near, nothing is sought. */
const PLACED = { playing: 0.1, paused: 0.01 };
/** Many clips pass under a finger: only one that it rests on is loaded. */
const RESTING_MS = 80;
const PATIENCE_MS = 10_000;

/**
 * Plays clips that lie end to end on one timeline. Of its two players, one is at work while the other has the next clip
 * ready. A film that is longer than its clip is cut, one that is shorter holds its last picture.
 */
export function createPlaylist<Player extends Media = ReturnType<typeof createMedia>>(
  players: readonly [Player, Player],
  { onEnd, onNext = () => {}, onLength = () => {}, onBroken = () => {}, follow = () => undefined, headStart = 0 }: Told,
) {
  const seats: [Seat<Player>, Seat<Player>] = [
    { media: players[0], state: "broken" },
    { media: players[1], state: "broken" },
  ];
  /** Whose picture is to be seen; without one, it is black. */
  const view = createStore<{ shown?: Player }>(() => ({}));
  let clips: Clip[] = [];
  let starts: number[] = [];
  let total = 0;

  let index = 0;
  /** The player of the clip at `index`. */
  let front = seats[0];
  let isPlaying = false;
  /** What tells the time within the clip: its film, the clock once that is over, or nothing while it stands. */
  let pace: "film" | "clock" | "none" = "none";
  let at = 0;
  let since = 0;
  /** How much of its head start the last clip has needed. */
  let head = headStart;
  let ending: ReturnType<typeof setTimeout>;
  let resting: ReturnType<typeof setTimeout>;

  const back = () => (front === seats[0] ? seats[1] : seats[0]);
  const holds = (seat: Seat<Player>, { uri }: Clip) => seat.uri === uri && seat.state !== "broken";

  function getPosition() {
    const clip = clips[index];
    if (!clip) return 0;
    const film = () => front.media.getTime() - (clip.from ?? 0);
    const position = pace === "film" ? film() : pace === "clock" ? at + (performance.now() - since) / 1000 : at;
    return Math.min(Math.max(position, 0), clip.length);
  }
  const getTime = () => (starts[index] ?? 0) + getPosition();

  /** Where a moment lies; past the end, that is the end of the last clip. */
  function find(time: number) {
    const found = clips.findIndex((clip, i) => time < starts[i]! + clip.length - 0.001);
    const to = found < 0 ? clips.length - 1 : found;
    return { to, place: Math.min(Math.max(time - (starts[to] ?? 0), 0), clips[to]?.length ?? 0) };
  }

  function stand() {
    clearTimeout(ending);
    at = getPosition();
    pace = "none";
    for (const { media } of seats) media.pause();
  }

  /** Lets the clip go on from `at`, or stand there, as far as its file is there. */
  function begin() {
    clearTimeout(ending);
    const clip = clips[index];
    if (!clip || front.state === "loading") return;
    const led = isPlaying ? follow() : undefined;
    if (led !== undefined) at = Math.min(Math.max(led - starts[index]!, 0), clip.length);

    const { media, state } = front;
    const hasFile = state === "ready";
    const spot = (clip.from ?? 0) + at;
    const last = media.getLength() ? media.getLength() - LAST_PICTURE : Infinity;
    if (hasFile) {
      const tolerance = isPlaying ? PLACED.playing : PLACED.paused;
      if (Math.abs(media.getTime() - Math.min(spot, last)) > tolerance) media.setTime(Math.min(spot, last));
    }
    view.setState({ shown: hasFile ? media : undefined });
    pace = "none";
    if (isPlaying && at < clip.length - EARLY) {
      if (hasFile && spot < last) {
        media.setRate(1);
        media.play();
        pace = "film";
      } else runByClock();
    }
    if (isPlaying) awaitEnd();
    const next = clips[index + 1];
    if (!next) return;
    if (back().uri !== next.uri) void load(back(), next);
    else place(back(), next);
  }
  /** Ready to begin. */
  function place({ media, state }: Seat<Player>, { from = 0 }: Clip) {
    if (state === "ready" && Math.abs(media.getTime() - from) > PLACED.paused) media.setTime(from);
  }
  function runByClock() {
    pace = "clock";
    since = performance.now();
  }
  /** Players report too seldom to end a clip in time. */
  function awaitEnd() {
    const left = clips[index]!.length - getPosition();
    const next = clips[index + 1];
    if (left > head + EARLY) {
      ending = setTimeout(awaitEnd, Math.max((left - head) * 1_000, 10));
    } else if (left > EARLY) {
      if (next && back().uri === next.uri && back().state === "ready") back().media.play();
      ending = setTimeout(awaitEnd, Math.max(left * 1_000, 5));
    } else if (next) {
      go(index + 1, 0);
      const lead = front.media.getTime() - (next.from ?? 0);
      head = Math.min(Math.max(head + (lead > 0.01 ? -lead / 2 : 0.01), 0), headStart);
      onNext(index);
    } else {
      at = clips[index]!.length;
      pace = "none";
      pause();
      onEnd();
    }
  }

  async function load(seat: Seat<Player>, clip: Clip) {
    const turn = {};
    Object.assign(seat, { uri: clip.uri, state: "loading", turn });
    const isReady = await inTime(
      seat.media.load(clip.uri).then(() => true),
      PATIENCE_MS,
    );
    if (seat.turn !== turn) return;
    seat.state = isReady ? "ready" : "broken";
    const length = seat.media.getLength();
    if (!isReady) onBroken(clip);
    else if (length > 0) onLength(clip, length);
    if (seat === front) begin();
    else place(seat, clip);
  }

  function go(to: number, place: number) {
    const clip = clips[to];
    if (!clip) return;
    clearTimeout(resting);
    clearTimeout(ending);
    // Of two that hold the file, the one that is at it: unless that has just ended there.
    const order = to === index ? [front, back()] : [back(), front];
    // What is seen by now stays until the next picture is there.
    const hidden = seats.find(({ media }) => media !== view.getState().shown) ?? back();
    const isTriedAgain = to === index && front.uri === clip.uri;
    const seat = order.find((seat) => holds(seat, clip)) ?? (isTriedAgain ? front : hidden);
    if (seat !== front) front.media.pause();
    index = to;
    at = place;
    pace = "none";
    front = seat;
    if (holds(seat, clip)) return begin();
    for (const { media } of seats) media.pause();
    void load(seat, clip);
  }

  function pause() {
    stand();
    isPlaying = false;
  }

  for (const seat of seats) {
    seat.media.onEnd(() => {
      if (seat !== front || pace !== "film") return;
      at = getPosition();
      runByClock();
    });
    seat.media.onFailure(() => {
      if (seat.state !== "ready") return;
      const isAtWork = seat === front;
      if (isAtWork) stand();
      seat.state = "broken";
      const clip = isAtWork ? clips[index] : undefined;
      if (!clip) return;
      onBroken(clip);
      begin();
    });
  }

  return {
    players,
    view,
    getTime,
    getTotal: () => total,
    isPlaying: () => isPlaying,
    /** What goes on plays on; the new timeline stands at `time`. */
    setClips(next: Clip[], time: number) {
      clips = next.filter(({ length }) => length > 0);
      total = 0;
      starts = clips.map(({ length }) => (total += length) - length);
      if (clips.length > 0) {
        const { to, place } = find(time);
        const goesOn = holds(front, clips[to]!);
        if (goesOn) index = to;
        return go(to, place);
      }
      pause();
      index = at = 0;
      view.setState({ shown: undefined });
    },
    play(time = getTime()) {
      isPlaying = true;
      const { to, place } = find(time);
      go(to, place);
    },
    pause,
    seek(time: number) {
      const { to, place } = find(time);
      const clip = clips[to];
      if (!clip) return;
      if (isPlaying || seats.some((seat) => holds(seat, clip))) return go(to, place);
      clearTimeout(resting);
      index = to;
      at = place;
      pace = "none";
      resting = setTimeout(() => go(to, place), RESTING_MS);
    },
    /** How fast it goes on, until the next clip. */
    setRate: (rate: number) => front.media.setRate(rate),
    release() {
      clearTimeout(ending);
      clearTimeout(resting);
      for (const seat of seats) {
        seat.turn = undefined;
        seat.media.release();
      }
    },
  };
}

export type Playlist<Player extends Media = ReturnType<typeof createMedia>> = ReturnType<typeof createPlaylist<Player>>;
