import type { CallOptions } from "@/core/http/request";
import { RequestError } from "@/core/http/request";
import { i18n } from "@/texts";

import { ownerNow } from "../ownerNow";
import { findDanceWith } from "../works/userWorks";

/**
 * Fails if one of the user's choreographies contains the imitation with this name. Call this before the imitation is
 * deleted or replaced: the robot finds the motion by its name, and would then perform another one, or none.
 */
export async function requireUnused(name: string, robotType: string, options?: CallOptions) {
  const dance = await findDanceWith(name, { robotType, userId: ownerNow().userId }, options);
  if (dance) throw new RequestError(i18n.t("common.partOfDance", { name: dance }));
}
