import { exportToDanceLibrary } from "@/content/cloud/contentApi";
import type { Step } from "@/core/flow";

import type { LocalFile, Part } from "./parts";

type Sending = {
  robotType: string;
  parts: Part[];
  /** A file goes out; `sent` tells once that is over. */
  onSend(sent: Promise<unknown>, name: string): void;
  onSent(): void;
};

/** Stores a work, file by file, under a name. Each file is made ready once, under however many names it goes out. */
export function createSending(step: Step, { robotType, parts, onSend, onSent }: Sending) {
  const copies = new Map<Part, Promise<LocalFile>>();
  // Also of a file that is ready only after a stop.
  step.atEnd(() => copies.forEach((copy) => copy.then(({ dispose }) => dispose()).catch(() => {})));

  return async (name: string) => {
    for (const part of parts) {
      const { file, type, durationSeconds, prepare } = part;
      const copy = copies.get(part) ?? prepare();
      copies.set(part, copy);
      const { localUri } = await step(copy);
      const sent = exportToDanceLibrary(
        name,
        robotType,
        { address: localUri, name: file, type },
        { filePath: file, overwrite: true, danceType: "choreography", durationSeconds, signal: step.signal },
      );
      onSend(sent, name);
      await step(sent);
      onSent();
    }
  };
}
