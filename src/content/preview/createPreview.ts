import type { createMedia, Media } from "@/platform/media";

import { createPlayer, type Track } from "../player/createPlayer";
import type { Clip } from "../player/clipPlayer";
import { parseMmSs } from "../works/durations";
import { type Video, videosOf, songsOf } from "./videosOf";

/** If a new address takes longer than this, the video stays paused: the user no longer expects it to continue. */
const RESUMING_MS = 10_000;

export type PreviewOptions = {
  /** If true, the video stays at its end. Otherwise, it returns to its start. */
  staysAtEnd?: boolean;
  /** In seconds. Pressing play this close to the end restarts the video. */
  endMargin?: number;
  /** If the picture stands still for this long, the video counts as waiting. */
  stallMs?: number;
};

/** Plays the clips of one work as one video, with its music. */
export function createPreview<AnyMedia extends Media = ReturnType<typeof createMedia>>(
  video: AnyMedia,
  song: AnyMedia,
  { staysAtEnd = false, ...options }: PreviewOptions = {},
) {
  const player = createPlayer<AnyMedia>(
    { videos: [video], songs: [song] },
    { ...options, onEnd: handleEnd, onBroken: handleBroken },
  );
  const { store } = player;
  song.mix();
  let key = "";
  /** True until the work's description, which names the clips, has been read. The user can already press play. */
  let isOpening = false;
  /** A video that breaks off continues by itself if a new address arrives before this time. */
  let resumesUntil = 0;
  /**
   * New addresses are requested only once until the user presses play again: otherwise, an address that is always
   * refused would be requested for ever.
   */
  let hasReported = false;
  let reportRefused = () => {};

  function handleEnd() {
    if (!staysAtEnd) player.seek(0);
  }
  function handleBroken(track: Track, { id }: Clip) {
    console.warn("[preview]", id, "cannot be played");
    if (track === "videos") {
      const { time, isPlaying } = store.getState();
      player.pause();
      // The player may have lost its position. The seek bar keeps showing where the video broke off.
      store.setState({ time });
      resumesUntil = isPlaying ? performance.now() + RESUMING_MS : 0;
    }
    if (hasReported) return;
    hasReported = true;
    reportRefused();
  }

  return {
    ...player,
    /** Shows a work from its start. If only the addresses of its files have changed, the video plays on. */
    show(work?: Video, plays = false) {
      const { key: newKey = "", duration, undescribedFiles } = work ?? {};
      const isNew = newKey !== key;
      const resumes = (isOpening && store.getState().isPlaying) || performance.now() < resumesUntil;
      const starts = isNew ? plays : resumes;
      if (isNew) {
        player.pause();
        hasReported = false;
        store.setState({ time: 0, isReady: false });
      }
      key = newKey;
      isOpening = !!undescribedFiles;
      resumesUntil = 0;
      const total = parseMmSs(duration);
      const songs = work ? songsOf(work) : [];
      if (songs.length > 0) video.mix();
      player.setTracks(videosOf(work), songs, total);
      if (isOpening) store.setState({ total, isPlaying: starts, isWaiting: starts, isReady: false });
      else if (starts) player.play();
    },
    togglePlay() {
      resumesUntil = 0;
      hasReported = false;
      if (!isOpening) return player.togglePlay();
      store.setState(({ isPlaying }) => ({ isPlaying: !isPlaying, isWaiting: !isPlaying }));
    },
    pausePreview() {
      resumesUntil = 0;
      player.pause();
    },
    /** `onRefused` is called when a clip cannot be played: its address may have expired. */
    setOnRefused: (onRefused: () => void) => void (reportRefused = onRefused),
  };
}
