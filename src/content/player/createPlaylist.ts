import { createStore } from "zustand/vanilla";

import type { createMedia, Media, MediaSource } from "@/platform/media";
import { succeeds } from "@/platform/succeeds";
import { withTimeout } from "@/platform/withTimeout";

import { buildTimeline, findClip } from "./buildTimeline";

/** A part of a video or song. */
export type Clip = {
  /** Identifies the clip if its address changes, for example because the old one has expired. */
  id: string;
  uri: MediaSource;
  /** Where the clip starts in its file, in seconds. */
  from?: number;
  /**
   * The time that the clip takes on the timeline, in seconds, no matter how long its file is. If undefined, it takes as
   * long as its file.
   */
  length?: number;
};

type PlaylistOptions = {
  /** Called when the last clip has ended. */
  onEnd(): void;
  onNext?(index: number): void;
  /** Called when a clip has loaded, with the length of its file. 0 if unknown. */
  onLoad?(clip: Clip, seconds: number): void;
  /** Called if a clip cannot be played. Unless the playlist is paused, it then stays black or silent for its length. */
  onBroken?(clip: Clip): void;
  /** The current time of another track with which this one has to stay in sync. */
  follow?(): number | undefined;
  /** Players start with a delay. The next clip is started up to this many seconds early. Only for muted players. */
  headStart?: number;
  /** A clip that takes longer to load counts as broken. */
  timeoutMs?: number;
};

/** A player with the clip that it has loaded. `turn` identifies the latest load. */
type Seat<Player> = { media: Player; clip?: Clip; state: "loading" | "ready" | "broken"; turn?: object };

/** In seconds. This close to its end, a clip counts as finished. */
const EARLY = 0.005;
/** In seconds. When a video is over, the picture from this long before its end stays visible. */
const LAST_PICTURE = 0.03;
/**
 * In seconds. If the player is this close to the right position, it does not seek: while it plays, while it is paused,
 * and after the clips have changed.
 */
const PLACED = { playing: 0.1, paused: 0.01, changed: 0.3 };
/** A finger on the timeline passes many clips. A clip is only loaded if the finger stays on it for this long. */
const RESTING_MS = 80;
/** How long a player may take to react to `play`. */
const SETTLING_MS = 300;
/** In seconds. This close to the end of its file, a player may stop by itself. */
const ENDING = 0.25;
/** In seconds. With less data than this left to play, a player waits for more. */
const LEAST_DATA = 0.05;

/**
 * Plays clips one after the other on a timeline. With two players, one plays while the other has loaded the next clip.
 * A video that is longer than its clip is cut. A shorter one keeps its last picture.
 */
export function createPlaylist<Player extends Media = ReturnType<typeof createMedia>>(
  players: readonly [Player, Player?],
  {
    onEnd,
    onNext = () => {},
    onLoad = () => {},
    onBroken = () => {},
    follow = () => undefined,
    headStart = 0,
    timeoutMs,
  }: PlaylistOptions,
) {
  const seats = players.flatMap((media): Seat<Player>[] => (media ? [{ media, state: "broken" }] : []));
  /** The player whose picture is visible. Undefined: the screen is black. */
  const view = createStore<{ shown?: Player }>(() => ({}));
  let clips: Clip[] = [];
  let declared = 0;
  /** The lengths of the files, by clip. */
  const measured = new Map<string, number>();
  let timeline = buildTimeline([]);

  let index = 0;
  /** The player of the clip at `index`. */
  let front = seats[0]!;
  /**
   * What moves the time within the clip: the video itself, the clock after the video is over, or nothing while the
   * playlist waits for a file or is paused.
   */
  let state: "video" | "clock" | "waiting" | "paused" = "paused";
  /** The position within the clip at its latest start or stop, and the time of that start or stop. */
  let at = 0;
  let since = 0;
  /** How early the next clip is started, in seconds. This adapts to the time that the players take to start. */
  let earlyStart = headStart;
  let ending: ReturnType<typeof setTimeout>;
  let resting: ReturnType<typeof setTimeout>;

  const back = () => seats.find((seat) => seat !== front);
  /** Whether the player has this clip, possibly from an older address. */
  const holds = (seat: Seat<Player>, { id, uri }: Clip) =>
    seat.state !== "broken" && (seat.clip?.id === id || seat.clip?.uri === uri);

  const lengthOf = ({ id, length = measured.get(id) }: Clip) => length;
  const layOut = () => (timeline = buildTimeline(clips.map(lengthOf), declared));

  function getPosition() {
    const clip = clips[index];
    if (!clip) return 0;
    const video = () => front.media.getTime() - (clip.from ?? 0);
    const position = state === "video" ? video() : state === "clock" ? at + (performance.now() - since) / 1000 : at;
    return Math.min(Math.max(position, 0), lengthOf(clip) ?? Infinity);
  }
  const getTime = () => (timeline.starts[index] ?? 0) + getPosition();

  const isPaused = () => state === "paused";
  /** Stops the time at this position, until the next call of `begin`. */
  function halt(position: number) {
    clearTimeout(ending);
    at = position;
    if (!isPaused()) state = "waiting";
  }
  function runBy(mover: "video" | "clock") {
    state = mover;
    since = performance.now();
  }
  const pauseAll = () => seats.forEach(({ media }) => media.pause());
  function pause() {
    pauseAll();
    halt(getPosition());
    state = "paused";
  }

  /**
   * Plays the clip from `at`, or shows the picture there if the playlist is paused. Does nothing while the file is
   * loading.
   */
  function begin() {
    clearTimeout(ending);
    const clip = clips[index];
    if (!clip || front.state === "loading") return;
    const length = lengthOf(clip) ?? Infinity;
    const leaderTime = isPaused() ? undefined : follow();
    if (leaderTime !== undefined) at = Math.min(Math.max(leaderTime - timeline.starts[index]!, 0), length);

    const { media } = front;
    const hasFile = front.state === "ready";
    const spot = (clip.from ?? 0) + at;
    const last = media.getLength() ? media.getLength() - LAST_PICTURE : Infinity;
    if (hasFile) {
      const tolerance = isPaused() ? PLACED.paused : PLACED.playing;
      if (Math.abs(media.getTime() - Math.min(spot, last)) > tolerance) media.setTime(Math.min(spot, last));
    }
    view.setState({ shown: hasFile ? media : undefined });
    if (!isPaused()) {
      if (hasFile && spot < last && at < length - EARLY) {
        media.setRate(1);
        media.play();
        runBy("video");
      } else runBy("clock");
      waitForEnd();
    }
    prepareNext();
  }
  function prepareNext() {
    const next = clips[index + 1];
    const seat = back();
    if (!next || !seat) return;
    if (holds(seat, next) || seat.clip?.uri === next.uri) place(seat, next);
    else void load(seat, next);
  }
  /** Moves a player to the start of the clip, so that it can begin at once. */
  function place(seat: Seat<Player>, { from = 0 }: Clip) {
    if (seat.state === "ready" && Math.abs(seat.media.getTime() - from) > PLACED.paused) seat.media.setTime(from);
  }
  /** Ends the clip with a timer, since players report their time too rarely to end it on time. */
  function waitForEnd() {
    clearTimeout(ending);
    const length = lengthOf(clips[index]!);
    // Without a known length, the clip ends with its file.
    if (length === undefined) return;
    const left = length - getPosition();
    const next = clips[index + 1];
    if (left > earlyStart + EARLY) {
      ending = setTimeout(waitForEnd, Math.max((left - earlyStart) * 1_000, 10));
    } else if (left > EARLY) {
      const seat = back();
      if (next && seat?.state === "ready" && holds(seat, next)) seat.media.play();
      ending = setTimeout(waitForEnd, Math.max(left * 1_000, 5));
    } else if (next) {
      goTo(index + 1, 0);
      const lead = front.media.getTime() - (next.from ?? 0);
      earlyStart = Math.min(Math.max(earlyStart + (lead > 0.01 ? -lead / 2 : 0.01), 0), headStart);
      onNext(index);
    } else {
      pause();
      at = length;
      onEnd();
    }
  }

  async function load(seat: Seat<Player>, clip: Clip) {
    const turn = {};
    Object.assign(seat, { clip, state: "loading", turn });
    const loading = succeeds(seat.media.load(clip.uri));
    const isReady = await (timeoutMs ? withTimeout(loading, timeoutMs) : loading);
    if (seat.turn !== turn) return;
    if (!isReady) return handleFailure(seat);
    seat.state = "ready";
    measure(clip, seat.media.getLength());
    onLoad(clip, seat.media.getLength());
    if (seat === front) begin();
    else place(seat, clip);
  }
  function measure({ id }: Clip, length: number) {
    if (length > 0) measured.set(id, length);
    layOut();
  }
  function handleFailure(seat: Seat<Player>) {
    const { clip } = seat;
    seat.state = "broken";
    if (seat !== front) return clip && onBroken(clip);
    pauseAll();
    halt(getPosition());
    const current = clips[index];
    if (!current) return;
    // The clip may have got a new address since it was loaded.
    if (current.uri !== clip?.uri) return goTo(index, at);
    onBroken(current);
    begin();
  }

  function goTo(to: number, position: number) {
    const clip = clips[to];
    if (!clip) return;
    clearTimeout(resting);
    halt(position);
    // Both players may have loaded this clip. For the current clip, the player that is showing it is preferred; for
    // another clip, the other player.
    const order = to === index ? [front, back()] : [back(), front];
    // The visible picture stays until the next one has loaded, so the next clip goes to the hidden player.
    const hidden = seats.find(({ media }) => media !== view.getState().shown) ?? back() ?? front;
    const isTriedAgain = to === index && front.clip?.uri === clip.uri;
    const seat = order.find((seat) => seat && holds(seat, clip)) ?? (isTriedAgain ? front : hidden);
    if (seat !== front) front.media.pause();
    index = to;
    front = seat;
    if (holds(seat, clip)) return begin();
    pauseAll();
    void load(seat, clip);
  }

  for (const seat of seats) {
    seat.media.onEnd(() => {
      const clip = clips[index];
      if (seat !== front || state !== "video" || !clip) return;
      at = getPosition();
      runBy("clock");
      if (lengthOf(clip) !== undefined) return;
      measure(clip, at);
      waitForEnd();
    });
    seat.media.onFailure(() => seat.state === "ready" && handleFailure(seat));
  }

  return {
    players: seats.map(({ media }) => media),
    view,
    getTime,
    /** In seconds. 0 if unknown. */
    getTotal: () => timeline.total,
    isEmpty: () => clips.length === 0,
    isPlaying: () => !isPaused(),
    isLoading: () => front.state === "loading",
    /** Whether the current clip has loaded, and includes this time. */
    shows: (time: number) => front.state === "ready" && findClip(timeline, time).index === index,
    /**
     * What keeps a video from moving although it should play: it has no data left, or the system has paused it, for
     * example for a phone call.
     */
    getObstacle() {
      const { media } = front;
      if (state !== "video" || media.getLength() - media.getTime() < ENDING) return undefined;
      const buffered = media.getBuffered();
      if (buffered >= 0 && buffered - media.getTime() <= LEAST_DATA) return "data";
      return !media.isPlaying() && performance.now() - since > SETTLING_MS ? "system" : undefined;
    },
    /**
     * Replaces the clips, and continues at `time`. A clip that is playing there is not interrupted, even if its address
     * has changed. `declaredTotal` is for clips of unknown length.
     */
    setClips(next: Clip[], time: number, declaredTotal = 0) {
      clips = next.filter(({ length = 1 }) => length > 0);
      declared = declaredTotal;
      layOut();
      if (clips.length === 0) {
        pause();
        index = at = 0;
        view.setState({ shown: undefined });
        return;
      }
      const { index: to, position } = findClip(timeline, time);
      const clip = clips[to]!;
      const hasClip = holds(front, clip);
      if (hasClip) index = to;
      const off = Math.abs(front.media.getTime() - (clip.from ?? 0) - position);
      if (!hasClip || front.state !== "ready" || off > PLACED.changed) return goTo(to, position);
      if (isPaused()) at = position;
      else waitForEnd();
      prepareNext();
    },
    play(time = getTime()) {
      state = "waiting";
      const { index: to, position } = findClip(timeline, time);
      goTo(to, position);
    },
    pause,
    seek(time: number) {
      const { index: to, position } = findClip(timeline, time);
      const clip = clips[to];
      if (!clip) return;
      if (!isPaused() || seats.some((seat) => holds(seat, clip))) return goTo(to, position);
      clearTimeout(resting);
      index = to;
      at = position;
      resting = setTimeout(() => goTo(to, position), RESTING_MS);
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
