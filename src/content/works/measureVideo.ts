import limit from "p-limit";

import { createMedia } from "@/platform/media";
import { withTimeout } from "@/platform/withTimeout";

/** A tablet can decode only a few videos at the same time. */
const withinLimit = limit(6);
const TIMEOUT_MS = 10_000;

/** The length of a stored video or sound in seconds. Undefined if it cannot be measured, or is no longer needed. */
export const probeVideoDurationSeconds = (address: string, signal?: AbortSignal) =>
  withinLimit(async () => (signal?.aborted ? undefined : measure(address)));

async function measure(address: string) {
  const media = createMedia();
  await withTimeout(media.load(address), TIMEOUT_MS);
  const length = media.getLength();
  media.release();
  return length || undefined;
}
