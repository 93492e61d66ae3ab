import { filesOf, type HubDanceRow } from "@/content/cloud/rows";
import { addressOf } from "@/content/storedFiles";
import { normalizeHubDanceType } from "@/content/works/DanceItem";
import { SOURCE_MATERIAL_FILE } from "@/content/works/sourceMaterial";

/** In older works, one of the other files stands for the description. */
const DESCRIPTIONS = [SOURCE_MATERIAL_FILE, "dance_action_list.txt", "video.mp4"];

/**
 * Whether a choreography is only what a failed or running export has stored so far. The description is uploaded last,
 * so without it, nobody can use the work, and it can be replaced or deleted without asking.
 */
export function isHalfStored(row: HubDanceRow) {
  const files = filesOf(row);
  const isDescribed = DESCRIPTIONS.some((name) => addressOf(files, name));
  return normalizeHubDanceType(row.item?.dance_type) === "choreography" && !isDescribed;
}
