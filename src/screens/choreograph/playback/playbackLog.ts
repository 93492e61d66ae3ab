/** For whoever looks into a fault of the playback: it tells far too much otherwise. */
const FORCE_CHOREOGRAPH_PLAYBACK_LOG: boolean = false;

export function choreographPlaybackLog(event: string, data?: object) {
  if (FORCE_CHOREOGRAPH_PLAYBACK_LOG) console.log(`[ChoreographPlayback] ${event}`, ...(data ? [data] : []));
}
