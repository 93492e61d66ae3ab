import { exportToDanceLibrary } from "@/content/cloud/contentApi";
import type { Step } from "@/core/flow";

import type { LocalFile, Part } from "./parts";

type Sending = {
  name: string;
  robotType: string;
  parts: Part[];
  /** A file goes out; `sent` tells once that is over. */
  onSend(sent: Promise<unknown>): void;
  onSent(count: number): void;
  /**
   * The work that was to be replaced is so only in part. Where this clip's file lay in it, there may be another one by
   * now: only the copy is right.
   */
  onHalfReplaced(clip: NonNullable<Part["clip"]>, copy: LocalFile): void;
};

/** Stores a work, file by file. What it reads from the work that it replaces is fetched before the first one goes out. */
export async function sendParts(step: Step, sending: Sending) {
  const { name, robotType, parts, onSend, onSent, onHalfReplaced } = sending;
  const isReplaced = ({ clip }: Part) => {
    const origin = clip?.origin;
    return !!origin && "work" in origin && origin.work === name && origin.robotType === robotType;
  };
  let hasBegun = false;
  let isComplete = false;
  const copies = new Map<Part, Promise<LocalFile>>();
  // Also of a file that is ready only after a stop.
  step.atEnd(() => {
    const isHalf = hasBegun && !isComplete;
    for (const [part, copy] of copies)
      copy
        .then((file) => (isHalf && isReplaced(part) ? onHalfReplaced(part.clip!, file) : file.dispose()))
        .catch(() => {});
  });
  function copyOf(part: Part) {
    const copy = copies.get(part) ?? part.prepare();
    copies.set(part, copy);
    return copy;
  }

  for (const part of parts.filter(isReplaced)) await step(copyOf(part));
  for (const [i, part] of parts.entries()) {
    const { localUri, dispose } = await step(copyOf(part));
    const { file, type, durationSeconds } = part;
    hasBegun = true;
    const sent = exportToDanceLibrary(
      name,
      robotType,
      { address: localUri, name: file, type },
      { filePath: file, overwrite: true, danceType: "choreography", durationSeconds, signal: step.signal },
    );
    onSend(sent);
    await step(sent);
    if (!isReplaced(part)) void dispose();
    onSent(i + 1);
  }
  isComplete = true;
}
