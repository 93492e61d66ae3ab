import { createStore } from "zustand/vanilla";

import type { createMedia, Media } from "@/platform/media";

import { buildTimeline, findClip } from "./buildTimeline";
import { type Clip, type ClipPlayer, hasClip, loadClip, moveTo, releasePlayer } from "./clipPlayer";

type PlaylistOptions = {
  /** Called when the last clip has ended. */
  onEnd(): void;
  onNext?(index: number): void;
  /** Called when a clip has loaded. `seconds` is the length of its file, or 0 if this is unknown. */
  onLoad?(clip: Clip, seconds: number): void;
  /** Called if a clip cannot be played. During playback, the clip is then black or silent for its length. */
  onBroken?(clip: Clip): void;
  /** The current time of another track with which this one has to stay in sync. */
  getLeaderTime?(): number | undefined;
  /**
   * Players start with a delay, so the next clip is started up to this many seconds early. Only for muted players,
   * since the early sound would be heard.
   */
  headStart?: number;
  /** A clip that takes longer to load counts as broken. Without this value, there is no limit. */
  timeoutMs?: number;
};

/** In seconds. This close to its end, a clip counts as finished. */
const EARLY = 0.005;
/** In seconds before the end of a video. The picture at this time stays visible when the video is over. */
const LAST_PICTURE = 0.03;
/**
 * In seconds. A player that is this close to the right position does not seek. The limit depends on whether the
 * playlist is playing or paused, or its clips have just changed.
 */
const TOLERANCE = { playing: 0.1, paused: 0.01, changed: 0.3 };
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
export function createPlaylist<AnyMedia extends Media = ReturnType<typeof createMedia>>(
  mediaPlayers: readonly [AnyMedia, AnyMedia?],
  {
    onEnd,
    onNext = () => {},
    onLoad = () => {},
    onBroken = () => {},
    getLeaderTime = () => undefined,
    headStart = 0,
    timeoutMs,
  }: PlaylistOptions,
) {
  const players = mediaPlayers.flatMap((media): ClipPlayer<AnyMedia>[] => (media ? [{ media, state: "broken" }] : []));
  /** The player whose picture is visible. Undefined: the screen is black. */
  const view = createStore<{ shown?: AnyMedia }>(() => ({}));
  let clips: Clip[] = [];
  let declared = 0;
  /** The lengths of the loaded files in seconds, by the id of the clip. */
  const measured = new Map<string, number>();
  let timeline = buildTimeline([]);

  let index = 0;
  /** The player of the clip at `index`. */
  let current = players[0]!;
  /**
   * What moves the time within the clip: the video itself, the clock if the video is over or broken, or nothing while
   * the playlist waits for a file or is paused.
   */
  let state: "video" | "clock" | "waiting" | "paused" = "paused";
  /** The position within the clip at its latest start or stop, in seconds. */
  let at = 0;
  /** The time of the latest start, in milliseconds. */
  let since = 0;
  /** How early the next clip is started, in seconds. This adapts to the time that the players take to start. */
  let earlyStart = headStart;
  let ending: ReturnType<typeof setTimeout>;
  let resting: ReturnType<typeof setTimeout>;

  /** The player for the next clip. Undefined if there is only one player. */
  const other = () => players.find((player) => player !== current);

  const lengthOf = ({ id, length = measured.get(id) }: Clip) => length;
  const layOut = () => (timeline = buildTimeline(clips.map(lengthOf), declared));

  function getPosition() {
    const clip = clips[index];
    if (!clip) return 0;
    const video = () => current.media.getTime() - (clip.from ?? 0);
    const position = state === "video" ? video() : state === "clock" ? at + (performance.now() - since) / 1000 : at;
    return Math.min(Math.max(position, 0), lengthOf(clip) ?? Infinity);
  }
  const getTime = () => (timeline.starts[index] ?? 0) + getPosition();

  const isPaused = () => state === "paused";
  /** Stops the time at this position, until the next call of `playOrShow`. */
  function halt(position: number) {
    clearTimeout(ending);
    at = position;
    if (!isPaused()) state = "waiting";
  }
  function runBy(mover: "video" | "clock") {
    state = mover;
    since = performance.now();
  }
  const pauseAll = () => players.forEach(({ media }) => media.pause());
  function pause() {
    pauseAll();
    halt(getPosition());
    state = "paused";
  }

  /**
   * Plays the clip from `at`, or shows the picture there if the playlist is paused. Does nothing while the file is
   * loading.
   */
  function playOrShow() {
    clearTimeout(ending);
    const clip = clips[index];
    if (!clip || current.state === "loading") return;
    const length = lengthOf(clip) ?? Infinity;
    const leaderTime = isPaused() ? undefined : getLeaderTime();
    if (leaderTime !== undefined) at = Math.min(Math.max(leaderTime - timeline.starts[index]!, 0), length);

    const { media } = current;
    const hasFile = current.state === "ready";
    const spot = (clip.from ?? 0) + at;
    const last = media.getLength() ? media.getLength() - LAST_PICTURE : Infinity;
    if (hasFile) moveTo(current, Math.min(spot, last), isPaused() ? TOLERANCE.paused : TOLERANCE.playing);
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
    const player = other();
    if (!next || !player) return;
    // A clip that could not be loaded is only tried again from a new address, or when its turn comes.
    if (hasClip(player, next) || player.clip?.uri === next.uri) moveToStart(player, next);
    else void load(player, next);
  }
  /** Moves a player to the start of the clip, so that it can begin at once. */
  function moveToStart(player: ClipPlayer<AnyMedia>, { from = 0 }: Clip) {
    if (player.state === "ready") moveTo(player, from, TOLERANCE.paused);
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
      // It is too early to start the player of the next clip. This function runs again when the time has come.
      ending = setTimeout(waitForEnd, Math.max((left - earlyStart) * 1_000, 10));
    } else if (left > EARLY) {
      const player = other();
      if (next && player?.state === "ready" && hasClip(player, next)) player.media.play();
      ending = setTimeout(waitForEnd, Math.max(left * 1_000, 5));
    } else if (next) {
      goTo(index + 1, 0);
      // If this clip was started too early, it has already played for a moment. The next one is then started later,
      // otherwise earlier.
      const played = current.media.getTime() - (next.from ?? 0);
      earlyStart = Math.min(Math.max(earlyStart + (played > 0.01 ? -played / 2 : 0.01), 0), headStart);
      onNext(index);
    } else {
      pause();
      at = length;
      onEnd();
    }
  }

  async function load(player: ClipPlayer<AnyMedia>, clip: Clip) {
    const isReady = await loadClip(player, clip, timeoutMs);
    if (isReady === undefined) return;
    if (!isReady) return handleFailure(player);
    const seconds = player.media.getLength();
    measure(clip, seconds);
    onLoad(clip, seconds);
    if (player === current) playOrShow();
    else moveToStart(player, clip);
  }
  function measure({ id }: Clip, length: number) {
    if (length > 0) measured.set(id, length);
    layOut();
  }
  function handleFailure(player: ClipPlayer<AnyMedia>) {
    player.state = "broken";
    if (player !== current) return player.clip && onBroken(player.clip);
    pauseAll();
    halt(getPosition());
    const clip = clips[index];
    if (!clip) return;
    // The clip may have got a new address since it was loaded.
    if (clip.uri !== player.clip?.uri) return goTo(index, at);
    onBroken(clip);
    playOrShow();
  }

  /** The player that has already loaded the clip at this index, or else the one that should load it. */
  function choosePlayer(to: number, clip: Clip) {
    // Both players may have loaded the clip. The current clip stays with its player, and another clip gets the other
    // player.
    const order = to === index ? [current, other()] : [other(), current];
    const loaded = order.find((player) => player && hasClip(player, clip));
    if (loaded) return loaded;
    const isTriedAgain = to === index && current.clip?.uri === clip.uri;
    // The visible picture stays until the next one has loaded, so the hidden player loads the clip.
    const hidden = players.find(({ media }) => media !== view.getState().shown);
    return isTriedAgain ? current : (hidden ?? current);
  }
  function goTo(to: number, position: number) {
    const clip = clips[to];
    if (!clip) return;
    clearTimeout(resting);
    halt(position);
    const player = choosePlayer(to, clip);
    if (player !== current) current.media.pause();
    index = to;
    current = player;
    if (hasClip(player, clip)) return playOrShow();
    pauseAll();
    void load(player, clip);
  }

  for (const player of players) {
    player.media.onEnd(() => {
      const clip = clips[index];
      if (player !== current || state !== "video" || !clip) return;
      at = getPosition();
      runBy("clock");
      if (lengthOf(clip) !== undefined) return;
      measure(clip, at);
      waitForEnd();
    });
    player.media.onFailure(() => player.state === "ready" && handleFailure(player));
  }

  return {
    players: players.map(({ media }) => media),
    view,
    getTime,
    /** In seconds. 0 if unknown. */
    getTotal: () => timeline.total,
    isEmpty: () => clips.length === 0,
    isPlaying: () => !isPaused(),
    isLoading: () => current.state === "loading",
    /** Whether the current clip has loaded, and includes this time. */
    shows: (time: number) => current.state === "ready" && findClip(timeline, time).index === index,
    /**
     * What keeps a video from moving although it should play: it has no data left, or the system has paused it, for
     * example for a phone call.
     */
    getObstacle() {
      const { media } = current;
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
      const isLoaded = hasClip(current, clip);
      if (isLoaded) index = to;
      const off = Math.abs(current.media.getTime() - (clip.from ?? 0) - position);
      if (!isLoaded || current.state !== "ready" || off > TOLERANCE.changed) return goTo(to, position);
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
      if (!isPaused() || players.some((player) => hasClip(player, clip))) return goTo(to, position);
      clearTimeout(resting);
      // The time changes at once. The picture of the previous clip stays until the new one has loaded.
      index = to;
      at = position;
      resting = setTimeout(() => goTo(to, position), RESTING_MS);
    },
    /** Sets the speed of the current clip. The next clip has normal speed again. */
    setRate: (rate: number) => current.media.setRate(rate),
    release() {
      clearTimeout(ending);
      clearTimeout(resting);
      players.forEach(releasePlayer);
    },
  };
}

export type Playlist<AnyMedia extends Media = ReturnType<typeof createMedia>> = ReturnType<
  typeof createPlaylist<AnyMedia>
>;
