import limit from "p-limit";

import { pause } from "@/core/flow";
import { createMedia } from "@/platform/media";

/** A tablet has only so many decoders. */
const inTurn = limit(6);
const PATIENCE = 10_000;

/** The length of a stored film or sound in seconds; nothing when it cannot be told, or nobody wants to know any more. */
export const probeVideoDurationSeconds = (address: string, signal?: AbortSignal) =>
  inTurn(async () => (signal?.aborted ? undefined : measure(address)));

async function measure(address: string) {
  const media = createMedia();
  try {
    await Promise.race([media.load(address), pause(PATIENCE)]);
    return media.getLength() || undefined;
  } catch {
    return undefined;
  } finally {
    media.release();
  }
}
