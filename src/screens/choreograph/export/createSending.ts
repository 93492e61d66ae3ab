import type { Upload } from "@/content/export/createUpload";
import type { Step } from "@/core/flow";
import { RequestError } from "@/core/http/request";
import { i18n } from "@/texts";

import type { LocalFile, Part } from "./parts";

/**
 * Returns a function that sends all parts of a work. Each file is prepared only once, even if the work is stored under
 * several names.
 */
export function createSending(step: Step, parts: Part[], onSent: () => void) {
  const copies = new Map<Part, Promise<LocalFile>>();
  // Deletes all local copies, even one that is only ready after a stop.
  step.atEnd(() => copies.forEach((copy) => copy.then(({ dispose }) => dispose()).catch(() => {})));

  return async (upload: Upload) => {
    for (const part of parts) {
      const { file, label, type, durationSeconds, prepare } = part;
      const copy = copies.get(part) ?? prepare();
      copies.set(part, copy);
      const { localUri: address } = await step(copy.catch(notLoaded(label)));
      const { signal } = step;
      const options = { filePath: file, danceType: "choreography", durationSeconds, signal } as const;
      await step(upload.send({ address, name: file, type }, options));
      onSent();
    }
  };
}

const notLoaded = (name: string) => (error: unknown) => {
  console.warn("[choreograph] a file was not prepared", error);
  throw new RequestError(i18n.t("common.notLoaded", { name }));
};
