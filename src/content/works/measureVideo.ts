import limit from "p-limit";

import { createAudioPlayer } from "@/platform/sound";

/** A tablet has only so many decoders. */
const inTurn = limit(6);
const PATIENCE = 10_000;

/** The length of a stored film or sound in seconds; nothing when it cannot be told. */
export const probeVideoDurationSeconds = (address: string) => inTurn(() => measure(address));

function measure(address: string) {
  return new Promise<number | undefined>((resolve) => {
    const player = createAudioPlayer(address);
    const end = (length?: number) => {
      clearTimeout(timer);
      report.remove();
      player.remove();
      resolve(length);
    };
    const look = ({ isLoaded, duration, error }: { isLoaded: boolean; duration: number; error: string | null }) => {
      if (error) end();
      else if (isLoaded && Number.isFinite(duration) && duration > 0) end(duration);
    };
    const report = player.addListener("playbackStatusUpdate", look);
    const timer = setTimeout(end, PATIENCE);
    look(player.currentStatus);
  }).catch(() => undefined);
}
