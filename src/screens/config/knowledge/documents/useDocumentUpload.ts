import { useState } from "react";

import { useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { type PickedDocument, pickDocument } from "@/platform/pickDocument";
import { i18n, type TextKey } from "@/texts";

import { FILE_REQUIRED_CODE, KnowledgeApiError, uploadKnowledgeFile } from "../knowledgeApi";
import { getDocumentExtension, isAllowedExtension, mimeTypeOf, withExtension } from "./documentRules";
import { isEncryptedDocument } from "./isEncryptedDocument";

const MAX_BYTES = 10 * 1_024 * 1_024;

/** In UTF-16 code units: the text field accepts no more. */
export const NAME_MAX_LENGTH = 40;

type Target = { robot: string; group: string; onUploaded: () => void };

/** Uploads a document from this device to a group, under a name that the user confirms. */
export function useDocumentUpload({ robot, group, onUploaded }: Target) {
  /** The picked document, and the name in the dialog: first the name of the file, then what the user has typed. */
  const [picked, setPicked] = useState<{ document: PickedDocument; name: string }>();

  const picking = useFlow(async (step) => {
    const document = await step(pickDocument());
    if (!document) return;
    const problem = await step(findProblem(document));
    if (problem) toastApi.error(i18n.t(problem));
    else setPicked({ document, name: getEditableFileName(document.name) });
  });

  const uploading = useFlow(async (step, document: PickedDocument, typedName: string) => {
    setPicked({ document, name: typedName });
    const { address, type } = document;
    const extension = getDocumentExtension(document.name);
    const file = { address, name: withExtension(typedName, extension), type: mimeTypeOf(extension, type) };
    try {
      await step(uploadKnowledgeFile({ robotSn: robot, datasetId: group, file, signal: step.signal }));
      setPicked(undefined);
      onUploaded();
    } catch (error) {
      console.warn("[config] the document was not uploaded", error);
      toastApi.error(reasonOf(error));
    }
  });

  return {
    /** Undefined while no document is picked. */
    name: picked?.name,
    isUploading: uploading.isRunning,
    pick: () => picking.isRunning || picking.run(),
    confirm: (name: string) => picked && uploading.run(picked.document, name),
    cancel() {
      uploading.stop();
      setPicked(undefined);
    },
  };
}

function reasonOf(error: unknown) {
  if (!(error instanceof KnowledgeApiError)) return i18n.t("config.knowledge.errors.uploadFailed");
  return error.code === FILE_REQUIRED_CODE ? i18n.t("config.knowledge.validation.emptyFile") : error.message;
}

/** The name without its extension, and no longer than the text field accepts. */
const getEditableFileName = (name: string) =>
  name
    .replace(/\.[^./\\]+$/, "")
    .slice(0, NAME_MAX_LENGTH)
    // Removes half of an emoji at the cut.
    .replace(/[\uD800-\uDBFF]$/, "");

/** The reason why a file cannot be uploaded, if there is one. */
async function findProblem({ address, name, size }: PickedDocument): Promise<TextKey | undefined> {
  const extension = getDocumentExtension(name);
  if (!isAllowedExtension(extension)) return "config.knowledge.validation.unsupportedFormat";
  if (size > MAX_BYTES) return "common.fileTooLarge";
  try {
    if (await isEncryptedDocument(address, extension)) return "config.knowledge.validation.encrypted";
  } catch (error) {
    console.warn("Failed to inspect knowledge document encryption", error);
  }
}
