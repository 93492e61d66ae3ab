import { exportToDanceLibrary } from "@/content/cloud/contentApi";
import type { Step } from "@/core/flow";

import type { LocalFile, Part } from "./parts";

type Sending = {
  robotType: string;
  parts: Part[];
  /** Called when the upload of a file starts. `sent` settles when the upload has ended. */
  onSend(sent: Promise<unknown>, name: string): void;
  onSent(): void;
  /** Called before the last file, which completes the work. */
  beforeLast(): unknown;
};

/**
 * Returns a function that stores the work under a name, file by file. Each file is prepared only once, even if the work
 * is stored under several names.
 */
export function createSending(step: Step, { robotType, parts, onSend, onSent, beforeLast }: Sending) {
  const copies = new Map<Part, Promise<LocalFile>>();
  // Deletes all local copies, even one that is only ready after a stop.
  step.atEnd(() => copies.forEach((copy) => copy.then(({ dispose }) => dispose()).catch(() => {})));

  return async (name: string) => {
    for (const part of parts) {
      const { file, type, durationSeconds, prepare } = part;
      const copy = copies.get(part) ?? prepare();
      copies.set(part, copy);
      const { localUri } = await step(copy);
      if (part === parts.at(-1)) await step(beforeLast());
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
