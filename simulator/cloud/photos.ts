import type { Records } from "./accountRecords";
import { mediaFile } from "./content/media";
import type { Storage, StoredFile } from "./content/storage";
import { Refusal, withRefusals } from "./refusal";
import type { Registry } from "./registry";

/**
 * The photos that robots have taken on their tours, by robot. Only the owner of a robot can see them, at temporary
 * addresses.
 */
export function createPhotos({ requireLogin }: Records, { robots }: Registry, storage: Storage) {
  const tour = Array.from({ length: 18 }, (_, i) => mediaFile(`photos/photo-${i + 1}.webp`));
  const photos = new Map<string, StoredFile[]>([
    ["HU_Q73_01_001", tour],
    ["HU_W84_01_014", tour],
  ]);
  const service = withRefusals({
    "GET /main/api/common/listall": (call) => {
      const user = requireLogin(call);
      // The app may ask before it knows its robot. There are no photos then.
      const device = call.query.get("device") ?? "";
      if (device && robots.get(device)?.owner !== user)
        throw new Refusal(403, ["This robot is not bound to your account", "该机器人未绑定您的账号"]);
      const entries = (photos.get(device) ?? []).map((photo, i) => ({
        key: `${device}/${i + 1}.webp`,
        signedURL: storage.addressOf(call, `${i + 1}.webp`, photo),
      }));
      return { body: { files: JSON.stringify(entries) } };
    },
  });
  return { photos, service };
}
