import { i18n, type TextIn } from "@/texts";

import type { TracksState } from "../tracks/createTracks";

type Word = TextIn<"choreograph.export">;
export const exportTextOf = (word: Word) => i18n.t(`choreograph.export.${word}`);

export const MAX_NAME_LENGTH = 128;
const validName = new RegExp(`^[\\p{Script=Han}A-Za-z0-9_-]{1,${MAX_NAME_LENGTH}}$`, "u");
export const isValidDanceName = (name: string) => validName.test(name.trim());

/** Why the tracks can't be stored under this name. Undefined if they can. */
export function exportErrorOf(name: string, { music, actions }: TracksState): Word | undefined {
  if (!name) return "nameRequired";
  if (!isValidDanceName(name)) return "invalidName";
  if (actions.length === 0) return "noVideoMaterial";
  if (actions.some(({ videoUri }) => !videoUri)) return "missingVideoSource";
  return music.some((item) => !item.name.trim()) ? "emptyAudioName" : undefined;
}
