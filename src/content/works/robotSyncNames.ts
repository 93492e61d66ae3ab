/** The fields of an item on the action track that determine its names. */
type Named = {
  title: string;
  motionNameCn?: string;
  type?: "mp4" | "dance";
  /** The actions of an item that comes from a stored work. */
  libraryActionNames?: unknown[];
  material?: { kind: "action" | "dance"; origin: "official" | "mine" | "library" };
  nameForActionList?: string;
};

const kept = (names: unknown[]) => names.map((name) => String(name ?? "").trim()).filter(Boolean);

/** The names by which the robot knows an item: none, one or several. */
export function getRobotSyncNameSegments(item: Named) {
  const { title, motionNameCn, type, libraryActionNames, material, nameForActionList } = item;
  if (libraryActionNames?.length) return kept(libraryActionNames);
  if (!material) return type === "dance" ? kept([title]) : kept([title, motionNameCn]).slice(0, 1);
  const isOfficialAction = material.origin === "official" && material.kind !== "dance";
  return kept([isOfficialAction ? title : (nameForActionList ?? title)]);
}

/** The names of all items on a track, in play order. */
export const buildChoreographActionNames = (items: Named[]) => items.flatMap(getRobotSyncNameSegments);

/** The robot gets the names as one text, separated by commas, so a name must not contain a comma. */
export const isActionName = (name: string) => name !== "" && !name.includes(",");
