import { trimmedText } from "@/core/fromOutside";
import { RequestError } from "@/core/http/request";
import { i18n } from "@/texts";

import { deleteDanceLibrary } from "../cloud/contentApi";
import { normalizeHubDanceType } from "../works/DanceItem";
import { requireUnused } from "./requireUnused";
import { findOwnWork } from "./findOwnWork";

/** The work as the user has seen it. `modified` is the time of its last change, according to the cloud. */
type Known = { name: string; robotType: string; modified: unknown };

/** The work was changed, for example on another tablet, after the user has seen it. */
export class ChangedMeanwhile extends RequestError {
  constructor() {
    super(i18n.t("common.changedMeanwhile"));
  }
}

const quietly = { silent: true };

/** Deletes a choreography or an imitation, unless it was changed in the meantime, or a choreography contains it. */
export async function deleteWork({ name, robotType, modified }: Known) {
  const find = () => findOwnWork(name, robotType, quietly);
  const work = await find();
  if (!work) return;
  if (trimmedText(work.item?.last_modified) !== trimmedText(modified)) throw new ChangedMeanwhile();
  if (normalizeHubDanceType(work.item?.dance_type) === "video_imitation") await requireUnused(name, robotType, quietly);
  // An error does not matter if the work is gone: perhaps only the answer was lost.
  await deleteDanceLibrary(name, robotType, quietly).catch(async (error) => {
    if (await find()) throw error;
  });
}
