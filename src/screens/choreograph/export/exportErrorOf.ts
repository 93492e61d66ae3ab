import { ownerNow } from "@/content/ownerNow";
import { buildChoreographActionNames } from "@/content/works/robotSyncNames";
import { resolveVideoImitationActionFiles } from "@/content/works/storedWork";
import type { CallOptions } from "@/core/http/request";
import { i18n, type TextIn } from "@/texts";

import type { TracksState } from "../tracks/createTracks";

type Word = TextIn<"choreograph.export">;
export const textOf = (word: Word) => i18n.t(`choreograph.export.${word}`);

export const NAME_LENGTH = 128;
export const isValidDanceName = (name: string) => /^[\p{Script=Han}A-Za-z0-9_-]{1,128}$/u.test(name.trim());

/** Why the tracks can't be stored under this name. Undefined if they can. */
export function exportErrorOf(name: string, { music, actions }: TracksState): Word | undefined {
  if (!name) return "nameRequired";
  if (!isValidDanceName(name)) return "invalidName";
  if (actions.length === 0) return "noVideoMaterial";
  if (actions.some(({ videoUri }) => !videoUri)) return "missingVideoSource";
  return music.some((item) => !item.name.trim()) ? "emptyAudioName" : undefined;
}

/**
 * Whether the choreography contains this imitation. It must not replace an imitation that it contains, since the robot
 * finds the motion by the imitation's name.
 */
export const isPartOf = ({ actions }: TracksState, imitation: string) =>
  buildChoreographActionNames(actions).includes(imitation);

/**
 * The name of an imitation that was added to the choreography, and deleted after that. Only the robots that already
 * have its motion could perform the choreography.
 */
export async function findDeleted({ actions }: TracksState, options: CallOptions) {
  const names = actions.flatMap(({ origin, libraryActionNames }) =>
    origin && "work" in origin && !origin.file && !libraryActionNames ? [origin.work] : [],
  );
  const { robotType, userId } = ownerNow();
  const stored = await resolveVideoImitationActionFiles(robotType, userId, names, options);
  return names.find((name) => !stored.some((imitation) => imitation.name === name));
}
