import type { Media } from "@/platform/media";

import { withoutQuery } from "../storedFiles";
import type { MusicClip } from "../works/WorkItem";

/**
 * In seconds, like all times here whose names do not end in `_MS`. Music that is off by more than this is corrected.
 */
const TOLERANCE = 0.3;
/** The limit when the music starts: a correction is not audible then. */
const START_TOLERANCE = 0.05;
const CHECK_INTERVAL_MS = 1_000;
const EARLY = 0.03;
/** If the time of the film changes by more than this, the user has moved it, or it has returned to its start. */
const JUMP = 0.5;
const QUIET_MS = 400;
const END_MARGIN = 0.001;

/** A clip with its position on the timeline. */
type Segment = MusicClip & { start: number; end: number };

function segmentsOf(clips: MusicClip[]): Segment[] {
  let end = 0;
  return clips
    .filter(({ clipStart, clipEnd }) => clipEnd > clipStart)
    .map((clip) => ({ ...clip, start: end, end: (end += clip.clipEnd - clip.clipStart) }));
}

const fileOf = (uri: string) => withoutQuery(uri).split("/").at(-1);

/** Compares the file names only, because the addresses change whenever the list is loaded. */
const isSameMusic = (a: Segment[], b: Segment[]) =>
  a.length === b.length &&
  a.every(({ uri, start, clipStart, clipEnd }, i) => {
    const other = b[i]!;
    const isSamePiece = start === other.start && clipStart === other.clipStart && clipEnd === other.clipEnd;
    return isSamePiece && fileOf(uri) === fileOf(other.uri);
  });

/** Plays a work's music in sync with its film: one clip after the other, from the start of the timeline. */
export function createMusic(media: Media, getFilmTime: () => number) {
  let shown = "";
  let segments: Segment[] = [];
  /** The index of the segment in the player. -1: the music is over. */
  let current = -1;
  let isLoading = false;
  /** The segment could not be played, or broke off. New addresses may help. */
  let isBroken = false;
  /**
   * Limits requests for new addresses to one for each segment: an address that is always refused would be requested for
   * ever.
   */
  let mayRequestAddress = true;
  let reportRefused = () => {};
  function handleFailure() {
    isBroken = true;
    if (mayRequestAddress) reportRefused();
    mayRequestAddress = false;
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
  /** Where in its file the music should be now. */
  const positionIn = ({ clipStart, start }: Segment) => clipStart + Math.max(0, getFilmTime() - start);
  const isOff = (tolerance: number) => Math.abs(media.getTime() - positionIn(segments[current]!)) > tolerance;

  function syncPlayer() {
    clearTimeout(end);
    if (!isReady() || !isPlaying) media.pause();
    if (!isReady()) return;
    if (isOff(START_TOLERANCE)) media.setTime(positionIn(segments[current]!));
    if (!isPlaying) return;
    media.play();
    awaitEnd();
  }
  /** Players report their time too rarely to end a song on time. */
  function awaitEnd() {
    const left = segments[current]!.clipEnd - EARLY - media.getTime();
    if (left > 0.005) end = setTimeout(awaitEnd, left * 1000);
    else void load(current + 1);
  }

  /**
   * Loads a segment. The last call wins. The music starts at the time that the film has reached when the segment is
   * ready.
   */
  async function load(index: number) {
    const segment = segments[index];
    const thisLoad = ++newestLoad;
    mayRequestAddress ||= index !== current;
    current = segment ? index : -1;
    isLoading = !!segment;
    isBroken = false;
    syncPlayer();
    if (!segment) return;
    try {
      await media.load(segment.uri);
      if (thisLoad !== newestLoad) return;
      isLoading = false;
      syncPlayer();
    } catch (error) {
      if (thisLoad !== newestLoad) return;
      console.warn("[music] clip", index, "cannot be played", error);
      handleFailure();
    }
  }
  const restart = () => void load(segments.length > 0 ? 0 : -1);

  return {
    /** `onRefused` is called when new addresses may help. */
    watch: (onRefused: () => void) => void (reportRefused = onRefused),
    /** `work` is the key of the work that is shown. */
    setClips(work: string, clips: MusicClip[] = []) {
      const next = segmentsOf(clips);
      const isSame = work === shown && isSameMusic(segments, next);
      shown = work;
      segments = next;
      if (isSame) return void (isBroken && load(current));
      lastTime = 0;
      mayRequestAddress = true;
      restart();
    },
    setPlaying(plays: boolean) {
      if (plays === isPlaying) return;
      isPlaying = plays;
      if (!plays) return syncPlayer();
      // The film may have returned to its start without having reported it yet.
      lastTime = getFilmTime() + EARLY;
      const here = find(lastTime);
      if (here === current) syncPlayer();
      else void load(here);
    },
    /** Called when the user has moved the film to another time. */
    seek(to: number) {
      soughtAt = performance.now();
      lastTime = to;
      void load(find(to));
    },
    /** Called whenever the film reports its time. */
    setTime(now: number) {
      const step = now - lastTime;
      lastTime = now;
      if (segments.length === 0) return;
      const isReturn = step < -JUMP && now < JUMP && performance.now() - soughtAt > QUIET_MS;
      if (isReturn) return restart();
      if (!isPlaying || Math.abs(step) > JUMP || performance.now() - checkedAt < CHECK_INTERVAL_MS) return;
      checkedAt = performance.now();
      if (isReady() && find(now) === current && isOff(TOLERANCE)) syncPlayer();
    },
    release() {
      newestLoad++;
      clearTimeout(end);
      media.release();
    },
  };
}
