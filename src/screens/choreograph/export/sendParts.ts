import { exportToDanceLibrary } from "@/content/cloud/contentApi";
import type { Step } from "@/core/flow";

import type { Part } from "./parts";

type Sending = {
  name: string;
  robotType: string;
  parts: Part[];
  /** A file goes out; `sent` tells once that is over. */
  onSend(sent: Promise<unknown>): void;
  onSent(count: number): void;
};

/** Stores a work, file by file. */
export async function sendParts(step: Step, { name, robotType, parts, onSend, onSent }: Sending) {
  for (const [i, { file, type, durationSeconds, prepare }] of parts.entries()) {
    const copy = prepare();
    // Also of a file that is ready only after a stop.
    step.atEnd(() => copy.then(({ dispose }) => dispose()).catch(() => {}));
    const { localUri, dispose } = await step(copy);
    const sent = exportToDanceLibrary(
      name,
      robotType,
      { address: localUri, name: file, type },
      { filePath: file, overwrite: true, danceType: "choreography", durationSeconds, signal: step.signal },
    );
    onSend(sent);
    await step(sent);
    void dispose();
    onSent(i + 1);
  }
}
