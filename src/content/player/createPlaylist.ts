import { createStore } from "zustand/vanilla";

import { inTime } from "@/platform/inTime";
import type { createMedia, Media, MediaSource } from "@/platform/media";

/** A part of a film or song. It takes exactly `length` seconds on the timeline, no matter how long its file is. */
export type Clip = {
  id: string;
  uri: MediaSource;
  /** Where the clip starts in its file, in seconds. */
  from?: number;
  length: number;
};

type PlaylistOptions = {
  /** Called when the last clip has ended. */
  onEnd(): void;
  onNext?(index: number): void;
  /** Reports the length of a clip's file, if it is known. */
  onLength?(clip: Clip, seconds: number): void;
  /** Called if a clip cannot be played. It then stays black or silent for its whole length. */
  onBroken?(clip: Clip): void;
  /** The current time of another track with which this one has to stay in sync. */
  follow?(): number | undefined;
  /** Players start with a delay. The next clip is started up to this many seconds early. Only for muted players. */
  headStart?: number;
};

/** A player with the file that it has loaded. `turn` identifies the latest load. */
type Seat<Player> = { media: Player; uri?: MediaSource; state: "loading" | "ready" | "broken"; turn?: object };

/** In seconds. This close to its end, a clip counts as finished. */
const EARLY = 0.005;
/** In seconds. A film that is over shows the picture this long before its end. */
const LAST_PICTURE = 0.03;
/** In seconds. If the player is this close to the right position, it does not seek. */
const PLACED = { playing: 0.1, paused: 0.01 };
/** A finger on the timeline passes many clips. A clip is only loaded if the finger stays on it for this long. */
const RESTING_MS = 80;
const TIMEOUT_MS = 10_000;

/**
 * Plays clips one after the other on a timeline. There are two players: one plays, while the other has loaded the next
 * clip. A film that is longer than its clip is cut. A shorter one holds its last picture.
 */
export function createPlaylist<Player extends Media = ReturnType<typeof createMedia>>(
  players: readonly [Player, Player],
  {
    onEnd,
    onNext = () => {},
    onLength = () => {},
    onBroken = () => {},
    follow = () => undefined,
    headStart = 0,
  }: PlaylistOptions,
) {
  const seats: [Seat<Player>, Seat<Player>] = [
    { media: players[0], state: "broken" },
    { media: players[1], state: "broken" },
  ];
  /** The player whose picture is visible. Undefined: the screen is black. */
  const view = createStore<{ shown?: Player }>(() => ({}));
  let clips: Clip[] = [];
  let starts: number[] = [];
  let total = 0;

  let index = 0;
  /** The player of the clip at `index`. */
  let front = seats[0];
  let isPlaying = false;
  /**
   * What moves the time within the clip: the film itself, the clock after the film is over, or nothing while the clip
   * is paused.
   */
  let timeSource: "film" | "clock" | "none" = "none";
  let at = 0;
  let since = 0;
  /** How early the next clip is started, in seconds. Adapts to how long the players take. */
  let earlyStart = headStart;
  let ending: ReturnType<typeof setTimeout>;
  let resting: ReturnType<typeof setTimeout>;

  const back = () => (front === seats[0] ? seats[1] : seats[0]);
  const holds = (seat: Seat<Player>, { uri }: Clip) => seat.uri === uri && seat.state !== "broken";

  function getPosition() {
    const clip = clips[index];
    if (!clip) return 0;
    const film = () => front.media.getTime() - (clip.from ?? 0);
    const position =
      timeSource === "film" ? film() : timeSource === "clock" ? at + (performance.now() - since) / 1000 : at;
    return Math.min(Math.max(position, 0), clip.length);
  }
  const getTime = () => (starts[index] ?? 0) + getPosition();

  /** The clip at this time, and the position within it. After the end, this is the end of the last clip. */
  function find(time: number) {
    const found = clips.findIndex((clip, i) => time < starts[i]! + clip.length - 0.001);
    const to = found < 0 ? clips.length - 1 : found;
    return { to, place: Math.min(Math.max(time - (starts[to] ?? 0), 0), clips[to]?.length ?? 0) };
  }

  function freeze() {
    clearTimeout(ending);
    at = getPosition();
    timeSource = "none";
    for (const { media } of seats) media.pause();
  }

  /**
   * Plays the clip from `at`, or shows the picture there if the playlist is paused. Does nothing while the file is
   * loading.
   */
  function begin() {
    clearTimeout(ending);
    const clip = clips[index];
    if (!clip || front.state === "loading") return;
    const leaderTime = isPlaying ? follow() : undefined;
    if (leaderTime !== undefined) at = Math.min(Math.max(leaderTime - starts[index]!, 0), clip.length);

    const { media, state } = front;
    const hasFile = state === "ready";
    const spot = (clip.from ?? 0) + at;
    const last = media.getLength() ? media.getLength() - LAST_PICTURE : Infinity;
    if (hasFile) {
      const tolerance = isPlaying ? PLACED.playing : PLACED.paused;
      if (Math.abs(media.getTime() - Math.min(spot, last)) > tolerance) media.setTime(Math.min(spot, last));
    }
    view.setState({ shown: hasFile ? media : undefined });
    timeSource = "none";
    if (isPlaying && at < clip.length - EARLY) {
      if (hasFile && spot < last) {
        media.setRate(1);
        media.play();
        timeSource = "film";
      } else runByClock();
    }
    if (isPlaying) awaitEnd();
    const next = clips[index + 1];
    if (!next) return;
    if (back().uri !== next.uri) void load(back(), next);
    else place(back(), next);
  }
  /** Moves a player to the start of the clip, so that it can begin at once. */
  function place({ media, state }: Seat<Player>, { from = 0 }: Clip) {
    if (state === "ready" && Math.abs(media.getTime() - from) > PLACED.paused) media.setTime(from);
  }
  function runByClock() {
    timeSource = "clock";
    since = performance.now();
  }
  /** Players report their time too rarely to end a clip on time. */
  function awaitEnd() {
    const left = clips[index]!.length - getPosition();
    const next = clips[index + 1];
    if (left > earlyStart + EARLY) {
      ending = setTimeout(awaitEnd, Math.max((left - earlyStart) * 1_000, 10));
    } else if (left > EARLY) {
      if (next && back().uri === next.uri && back().state === "ready") back().media.play();
      ending = setTimeout(awaitEnd, Math.max(left * 1_000, 5));
    } else if (next) {
      goTo(index + 1, 0);
      const lead = front.media.getTime() - (next.from ?? 0);
      earlyStart = Math.min(Math.max(earlyStart + (lead > 0.01 ? -lead / 2 : 0.01), 0), headStart);
      onNext(index);
    } else {
      at = clips[index]!.length;
      timeSource = "none";
      pause();
      onEnd();
    }
  }

  async function load(seat: Seat<Player>, clip: Clip) {
    const turn = {};
    Object.assign(seat, { uri: clip.uri, state: "loading", turn });
    const isReady = await inTime(
      seat.media.load(clip.uri).then(() => true),
      TIMEOUT_MS,
    );
    if (seat.turn !== turn) return;
    seat.state = isReady ? "ready" : "broken";
    const length = seat.media.getLength();
    if (!isReady) onBroken(clip);
    else if (length > 0) onLength(clip, length);
    if (seat === front) begin();
    else place(seat, clip);
  }

  function goTo(to: number, place: number) {
    const clip = clips[to];
    if (!clip) return;
    clearTimeout(resting);
    clearTimeout(ending);
    // Both players may have loaded this file. For the current clip, the player that is showing it is preferred; for
    // another clip, the other player.
    const order = to === index ? [front, back()] : [back(), front];
    // The visible picture stays until the next one has loaded, so the next clip goes to the hidden player.
    const hidden = seats.find(({ media }) => media !== view.getState().shown) ?? back();
    const isTriedAgain = to === index && front.uri === clip.uri;
    const seat = order.find((seat) => holds(seat, clip)) ?? (isTriedAgain ? front : hidden);
    if (seat !== front) front.media.pause();
    index = to;
    at = place;
    timeSource = "none";
    front = seat;
    if (holds(seat, clip)) return begin();
    for (const { media } of seats) media.pause();
    void load(seat, clip);
  }

  function pause() {
    freeze();
    isPlaying = false;
  }

  for (const seat of seats) {
    seat.media.onEnd(() => {
      if (seat !== front || timeSource !== "film") return;
      at = getPosition();
      runByClock();
    });
    seat.media.onFailure(() => {
      if (seat.state !== "ready") return;
      const isAtWork = seat === front;
      if (isAtWork) freeze();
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
    /** Replaces the clips, and continues at `time`. A clip that is playing there is not interrupted. */
    setClips(next: Clip[], time: number) {
      clips = next.filter(({ length }) => length > 0);
      total = 0;
      starts = clips.map(({ length }) => (total += length) - length);
      if (clips.length > 0) {
        const { to, place } = find(time);
        const goesOn = holds(front, clips[to]!);
        if (goesOn) index = to;
        return goTo(to, place);
      }
      pause();
      index = at = 0;
      view.setState({ shown: undefined });
    },
    play(time = getTime()) {
      isPlaying = true;
      const { to, place } = find(time);
      goTo(to, place);
    },
    pause,
    seek(time: number) {
      const { to, place } = find(time);
      const clip = clips[to];
      if (!clip) return;
      if (isPlaying || seats.some((seat) => holds(seat, clip))) return goTo(to, place);
      clearTimeout(resting);
      index = to;
      at = place;
      timeSource = "none";
      resting = setTimeout(() => goTo(to, place), RESTING_MS);
    },
    /** Sets the speed of the current clip. The next clip has normal speed again. */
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
