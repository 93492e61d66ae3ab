import type { Records } from "../accountRecords";
import { withRefusals } from "../refusal";
import { videoOf, type Storage } from "./storage";
import type { Works } from "./works";

/** Motions that users have taught their robots by hand. */
export function createTeachings({ requireLogin }: Records, { teachingsOf, take, remove }: Works, storage: Storage) {
  const service = withRefusals({
    "GET /content/api/v1/teaching/list": (call) => {
      const items = teachingsOf(requireLogin(call), call.query.get("robot_type")).map((work) => {
        const files = storage.addressesOf(call, work.files);
        return {
          teaching_name: work.name,
          display_name: work.displayName,
          duration: work.duration,
          video_url: videoOf(files),
          last_modified: work.modifiedAt,
          files,
        };
      });
      return { body: { data: { items } } };
    },
    "POST /content/api/v1/teaching/upload": async (call) => {
      await take(requireLogin(call), call, "teaching_name");
      return { body: { data: {} } };
    },
    "DELETE /content/api/v1/teaching/delete": (call) => {
      remove(requireLogin(call), call, "teaching_name");
      return { body: { data: {} } };
    },
  });
  return { service };
}
