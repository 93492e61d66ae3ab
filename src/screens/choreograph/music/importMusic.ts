import { v4 as newId } from "uuid";

import { ownerNow } from "@/content/ownerNow";
import { toastApi } from "@/core/overlays/toastApi";
import { forgetPickedFile, type PickedFile, pickFiles } from "@/platform/pickFiles";
import { i18n, type TextIn } from "@/texts";

import type { MusicItem } from "../tracks/track";
import { importAudioFileToStableLocation } from "./importedFiles";
import { addImportedMusicItems } from "./importedMusic";

export const isAllowedAudioFilename = (name: string) => /\.(mp3|wav)$/i.test(name);

type Word = TextIn<"choreograph.importMusic">;
const textOf = (word: Word) => i18n.t(`choreograph.importMusic.${word}`);

/**
 * Copies files into the user's collection. The import is completed for this user, even if the editor closes or another
 * user signs in. `problems` are earlier failures, which are reported in the same toast.
 */
export async function importPickedAudioAssets(picked: PickedFile[], problems = new Set<Word>()) {
  const { userId } = ownerNow();
  if (!userId) return toastApi.error(textOf("loginRequired"));
  const batch: MusicItem[] = [];
  for (const { address, name } of picked) {
    const id = newId();
    const uri = await importAudioFileToStableLocation({ userId, address, name, id });
    if (uri) batch.push({ id, name, uri });
    else problems.add("copyFailed");
  }
  const added = await addImportedMusicItems(userId, batch);
  if (added.length < batch.length) problems.add("duplicateName");
  tellEnd(added.length > 0, [...problems].map(textOf));
}

/** One toast for everything: a second toast would replace the first one before the user has read it. */
function tellEnd(hasAdded: boolean, problems: string[]) {
  if (!hasAdded) return toastApi.error(problems.join("\n"));
  if (problems.length === 0) return toastApi.success(textOf("importSuccess"));
  toastApi.warning(textOf("importSuccess"), { description: problems.join("\n") });
}

const TYPES = ["audio/mpeg", "audio/mp3", "audio/wav", "audio/x-wav"];

/** Lets the user choose songs that are not in the device's own music collection. */
export async function importMusicFromFileManager() {
  try {
    const picked = await pickFiles(TYPES);
    if (picked.length === 0) return;
    const allowed = picked.filter(({ name }) => isAllowedAudioFilename(name));
    await importPickedAudioAssets(allowed, new Set(allowed.length < picked.length ? ["unsupportedFormat"] : []));
    for (const file of picked) void forgetPickedFile(file);
  } catch (error) {
    console.warn("[choreograph] no file was imported", error);
  }
}
