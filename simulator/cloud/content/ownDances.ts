import type { Call } from "../../service";
import type { Records } from "../accountRecords";
import { withRefusals } from "../refusal";
import { videoOf, type Storage } from "./storage";
import type { Work, Works } from "./works";

/**
 * The choreographies and video imitations of a user. The login identifies the user, because the `user_id` of the
 * request may be outdated.
 */
export function createOwnDances({ requireLogin }: Records, { dancesOf, take, remove }: Works, storage: Storage) {
  function rowOf(call: Call, work: Work) {
    const files = storage.addressesOf(call, work.files);
    const row = {
      dance_name: work.name,
      display_name: work.displayName,
      dance_type: work.kind,
      duration: work.duration,
      has_video: !!videoOf(files),
      video_url: videoOf(files),
      last_modified: work.modifiedAt,
    };
    return { row, files };
  }
  const service = withRefusals({
    "GET /content/api/v1/mimic-dance/list": (call) => {
      const { query } = call;
      const names = query.get("dance_name")?.split(",");
      const found = dancesOf(requireLogin(call), query.get("robot_type"))
        .filter(({ kind }) => (query.get("dance_type") ?? kind) === kind)
        .filter(({ name }) => !names || names.includes(name));
      const size = Number(query.get("page_size") ?? 500);
      const start = (Number(query.get("page") ?? 1) - 1) * size;
      const items = found.slice(start, start + size).map((work) => {
        const { row, files } = rowOf(call, work);
        return { item: row, files: Object.fromEntries(Object.entries(files).map(([name, url]) => [name, { url }])) };
      });
      return { body: { data: { items, total: found.length } } };
    },
    /**
     * This list has all works of the user on a single page. The fields of a work are not nested, unlike those in the
     * other list.
     */
    "GET /content/api/v1/mimic-dance/list-merged": (call) => {
      const works = dancesOf(requireLogin(call), call.query.get("robot_type")).map((work) => rowOf(call, work));
      return { body: { data: { items: works.map(({ row, files }) => ({ id: row.dance_name, ...row, files })) } } };
    },
    /** This list is always empty, because the app cannot make such motions. */
    "GET /content/api/v1/motion/list": (call) => {
      requireLogin(call);
      return { body: { data: { items: [], total: 0 } } };
    },
    "POST /content/api/v1/mimic-dance/upload": async (call) => {
      await take(requireLogin(call), call, "dance_name");
      return { body: { data: {} } };
    },
    "DELETE /content/api/v1/mimic-dance/delete": (call) => {
      remove(requireLogin(call), call, "dance_name");
      return {};
    },
  });
  return { service };
}
