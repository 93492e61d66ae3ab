import type { Call } from "../../service";
import type { Account } from "../accountRecords";
import { readForm } from "../form";
import { Refusal } from "../refusal";
import type { Files } from "./storage";

export type Kind = "choreography" | "video_imitation" | "manual_teach";

/**
 * Something that a user has made and stored. It belongs to the account, even if the account's number or address
 * changes.
 */
export type Work = {
  owner: Account;
  robotType: string;
  kind: Kind;
  name: string;
  displayName: string;
  /** In seconds. Some works have none. */
  duration?: number;
  /** The time of the latest upload. */
  modifiedAt: string;
  files: Files;
};

/** A taught motion may have the name of another work. Choreographies and imitations share their names. */
const isTaught = ({ kind }: Pick<Work, "kind">) => kind === "manual_teach";

export type Works = ReturnType<typeof createWorks>;

export function createWorks() {
  const all = new Set<Work>();

  /** An account's works for a type of robot, the newest first. */
  const ownedBy = (owner: Account, robotType: string | null) =>
    [...all]
      .filter((work) => work.owner === owner && work.robotType === robotType)
      .sort((a, b) => b.modifiedAt.localeCompare(a.modifiedAt));
  const find = (owner: Account, robotType: string, name: string, taught: boolean) =>
    ownedBy(owner, robotType).find((work) => work.name === name && isTaught(work) === taught);

  return {
    all,
    dancesOf: (owner: Account, robotType: string | null) => ownedBy(owner, robotType).filter((work) => !isTaught(work)),
    teachingsOf: (owner: Account, robotType: string | null) => ownedBy(owner, robotType).filter(isTaught),

    /** Stores one file of a work that the app uploads. The first file creates the work. */
    async take(owner: Account, call: Call, nameField: "dance_name" | "teaching_name") {
      const { texts, file } = await readForm(call);
      const { [nameField]: name, file_path: path, robot_type: robotType, dance_type, display_name, duration } = texts;
      const kind = nameField === "teaching_name" ? "manual_teach" : dance_type;
      if (!name || !path || !robotType || !file) throw new Refusal(400, ["The upload is incomplete", "上传内容不完整"]);
      if (kind !== "manual_teach" && kind !== "choreography" && kind !== "video_imitation")
        throw new Refusal(400, ["Unknown kind of work", "未知的作品类型"]);

      const known = find(owner, robotType, name, kind === "manual_teach");
      if (known?.files.has(path) && texts.overwrite !== "true") throw new Refusal(409, ["file exists", "file exists"]);
      const files: Files = (known?.files ?? new Map()).set(path, { type: file.type, read: () => file.bytes });
      const displayName = display_name || known?.displayName || name;
      const seconds = duration === undefined ? known?.duration : Number(duration);
      if (known) all.delete(known);
      const modifiedAt = new Date().toISOString();
      all.add({ owner, robotType, kind, name, displayName, duration: seconds, modifiedAt, files });
    },

    remove(owner: Account, { query }: Call, nameField: "dance_name" | "teaching_name") {
      const name = query.get(nameField)?.trim() ?? "";
      const work = find(owner, query.get("robot_type") ?? "", name, nameField === "teaching_name");
      if (!work) throw new Refusal(404, ["No such work", "作品不存在"]);
      all.delete(work);
    },
  };
}
