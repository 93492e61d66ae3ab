import type { Media, MediaSource } from "@/platform/media";
import { succeeds } from "@/platform/succeeds";
import { withTimeout } from "@/platform/withTimeout";

/** A part of a video or song. */
export type Clip = {
  /** Identifies the clip even if its address changes, for example because the old address has expired. */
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

/** One of the players of a playlist, with the clip that it has loaded. */
export type ClipPlayer<AnyMedia extends Media> = {
  media: AnyMedia;
  clip?: Clip;
  state: "loading" | "ready" | "broken";
  /** A new object for each load, so that an older load notices that it was replaced. */
  latestLoad?: object;
};

/** Whether the player has loaded this clip, possibly from an older address, or is loading it. */
export const hasClip = ({ clip, state }: ClipPlayer<Media>, { id, uri }: Clip) =>
  state !== "broken" && (clip?.id === id || clip?.uri === uri);

/** Resolves to whether the clip can be played. Undefined if another load has replaced this one. */
export async function loadClip(player: ClipPlayer<Media>, clip: Clip, timeoutMs?: number) {
  const thisLoad = {};
  Object.assign(player, { clip, state: "loading", latestLoad: thisLoad });
  const loading = succeeds(player.media.load(clip.uri));
  const isReady = !!(await (timeoutMs ? withTimeout(loading, timeoutMs) : loading));
  if (player.latestLoad !== thisLoad) return undefined;
  player.state = isReady ? "ready" : "broken";
  return isReady;
}

/** Moves the player, unless it is already within `tolerance` of this position. Both are in seconds. */
export function moveTo({ media }: ClipPlayer<Media>, position: number, tolerance: number) {
  if (Math.abs(media.getTime() - position) > tolerance) media.setTime(position);
}

export function releasePlayer(player: ClipPlayer<Media>) {
  player.latestLoad = undefined;
  player.media.release();
}
