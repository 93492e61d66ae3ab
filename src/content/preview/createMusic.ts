import type { Media } from "@/platform/media";

import { withoutQuery } from "../storedFiles";
import type { MusicClip } from "../works/WorkItem";

/** Seconds, but for the two that say otherwise. */
const TOLERANCE = 0.3;
/** Where the music begins to play, a correction costs nothing. */
const START_TOLERANCE = 0.05;
const CHECK_INTERVAL_MS = 1_000;
const EARLY = 0.03;
/** A greater step of the timeline is no playing on, but a drag or a return. */
const JUMP = 0.5;
const QUIET_MS = 400;
const END_MARGIN = 0.001;

/** A clip at its place on the timeline. */
type Segment = MusicClip & { start: number; end: number };

function segmentsOf(clips: MusicClip[]): Segment[] {
  let end = 0;
  return clips
    .filter(({ clipStart, clipEnd }) => clipEnd > clipStart)
    .map((clip) => ({ ...clip, start: end, end: (end += clip.clipEnd - clip.clipStart) }));
}

const fileOf = (uri: string) => withoutQuery(uri).split("/").at(-1);

/** Addresses are new with each list that comes; the music of the work is the same. */
const isSameMusic = (a: Segment[], b: Segment[]) =>
  a.length === b.length &&
  a.every(({ uri, start, clipStart, clipEnd }, i) => {
    const other = b[i]!;
    const isSamePiece = start === other.start && clipStart === other.clipStart && clipEnd === other.clipEnd;
    return isSamePiece && fileOf(uri) === fileOf(other.uri);
  });

/** Plays a work's music in step with its film: clip after clip, from the beginning of the timeline. */
export function createMusic(media: Media, getFilmTime: () => number) {
  let shown = "";
  let segments: Segment[] = [];
  /** The segment in the player; -1 past the music's end. */
  let current = -1;
  let isLoading = false;
  /** It could not be played, or broke off: new addresses may help. */
  let isBroken = false;
  /** Once for each segment: one that is always refused would be asked for without an end. */
  let mayAsk = true;
  let tellRefused = () => {};
  function handleFailure() {
    isBroken = true;
    if (mayAsk) tellRefused();
    mayAsk = false;
  }
  media.onFailure(handleFailure);
  let newestLoad = 0;
  let isPlaying = false;
  let lastTime = 0;
  let soughtAt = -Infinity;
  let checkedAt = -Infinity;
  let end: ReturnType<typeof setTimeout>;

  const find = (at: number) => segments.findIndex((segment) => at < segment.end - END_MARGIN);
  const isReady = () => current >= 0 && !isLoading;
  /** Where in its file the music belongs by now. */
  const place = ({ clipStart, start }: Segment) => clipStart + Math.max(0, getFilmTime() - start);
  const isOff = (tolerance: number) => Math.abs(media.getTime() - place(segments[current]!)) > tolerance;

  function follow() {
    clearTimeout(end);
    if (!isReady() || !isPlaying) media.pause();
    if (!isReady()) return;
    if (isOff(START_TOLERANCE)) media.setTime(place(segments[current]!));
    if (!isPlaying) return;
    media.play();
    awaitEnd();
  }
  /** Reports of a player come too seldom to end a song in time. */
  function awaitEnd() {
    const left = segments[current]!.clipEnd - EARLY - media.getTime();
    if (left > 0.005) end = setTimeout(awaitEnd, left * 1000);
    else void load(current + 1);
  }

  /** The last one asked for wins. It begins where the film stands by the time it is there. */
  async function load(index: number) {
    const segment = segments[index];
    const thisLoad = ++newestLoad;
    mayAsk ||= index !== current;
    current = segment ? index : -1;
    isLoading = !!segment;
    isBroken = false;
    follow();
    if (!segment) return;
    try {
      await media.load(segment.uri);
      if (thisLoad !== newestLoad) return;
      isLoading = false;
      follow();
    } catch (error) {
      if (thisLoad !== newestLoad) return;
      console.warn("[music] clip", index, "cannot be played", error);
      handleFailure();
    }
  }
  const startAnew = () => void load(segments.length > 0 ? 0 : -1);

  return {
    /** Hears when new addresses may help. */
    watch: (onRefused: () => void) => void (tellRefused = onRefused),
    /** Of the work that is shown, by its key. */
    setClips(work: string, clips: MusicClip[] = []) {
      const next = segmentsOf(clips);
      const isSame = work === shown && isSameMusic(segments, next);
      shown = work;
      segments = next;
      if (isSame) return void (isBroken && load(current));
      lastTime = 0;
      mayAsk = true;
      startAnew();
    },
    setPlaying(plays: boolean) {
      if (plays === isPlaying) return;
      isPlaying = plays;
      if (!plays) return follow();
      // The film may have returned to its start, and not have told yet.
      lastTime = getFilmTime() + EARLY;
      const here = find(lastTime);
      if (here === current) follow();
      else void load(here);
    },
    /** The user has let go of the film there. */
    seek(to: number) {
      soughtAt = performance.now();
      lastTime = to;
      void load(find(to));
    },
    /** The film has come there. */
    setTime(now: number) {
      const step = now - lastTime;
      lastTime = now;
      if (segments.length === 0) return;
      const isReturn = step < -JUMP && now < JUMP && performance.now() - soughtAt > QUIET_MS;
      if (isReturn) return startAnew();
      if (!isPlaying || Math.abs(step) > JUMP || performance.now() - checkedAt < CHECK_INTERVAL_MS) return;
      checkedAt = performance.now();
      if (isReady() && find(now) === current && isOff(TOLERANCE)) follow();
    },
    release() {
      newestLoad++;
      clearTimeout(end);
      media.release();
    },
  };
}
