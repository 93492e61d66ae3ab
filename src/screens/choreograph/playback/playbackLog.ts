/** Set this to true to look for a fault in the playback. It logs too much for normal use. */
const FORCE_CHOREOGRAPH_PLAYBACK_LOG: boolean = false;

export function choreographPlaybackLog(event: string, data?: object) {
  if (FORCE_CHOREOGRAPH_PLAYBACK_LOG) console.log(`[ChoreographPlayback] ${event}`, ...(data ? [data] : []));
}
