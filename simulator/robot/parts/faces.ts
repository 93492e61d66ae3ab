import { randomUUID } from "node:crypto";

import { mediaFile } from "../../cloud/content/media";
import type { StoredFile } from "../../cloud/content/storage";
import type { Body, Data, Part } from "./part";

type Guest = {
  person_id: number;
  person_name: string;
  job: string;
  gender?: number;
  updated_at: string;
  /** The file name of the guest's picture. */
  face: string;
};

const initialGuests: Guest[] = (
  [
    ["Elena Marchetti", "Museum director", 2, "2026-12-28 09:14:20"],
    ["David Okafor", "Mayor's office", 1, "2026-12-27 17:40:02"],
    ["Prof. Henrik Lindqvist", "Collector and long-time patron", 1, "2026-12-21 11:05:48"],
    ["Yuki Tanabe", "Curator", 2, "2026-12-21 10:58:31"],
    ["Chen Wei", "Head of partnerships", 1, "2026-12-18 15:22:07"],
    ["Amara Diallo", "Press", 2, "2026-12-11 08:47:55"],
    ["Fiona Byrne", "Architect", 2, "2026-12-09 13:30:19"],
    ["Jonas Weber", "Friends of the museum", 1, "2026-12-02 16:03:44"],
  ] as const
).map(([person_name, job, gender, updated_at], i) => ({
  person_id: 101 + i,
  person_name,
  job,
  gender,
  updated_at,
  face: `face-${i + 1}.webp`,
}));

const yes = (data?: unknown) => ({ success: true, data });
const no = (error_message: string) => ({ success: false, error_message });

/** The guests whose faces the robot knows, the latest first. All of them are in one group. */
export function createFaces({ state }: Body) {
  const guests = structuredClone(initialGuests);
  const pictures = new Map<string, StoredFile>(guests.map(({ face }) => [face, mediaFile(`faces/${face}`)]));
  let latestId = 200;

  const group = () => `faces-${state.accid}`;
  const inGroup = (act: (data: Data) => Data) => (data: Data) =>
    data.group_id === group() ? act(data) : no("No such group");
  const placeOf = (id: unknown) => guests.findIndex(({ person_id }) => person_id === id);
  /** What the robot stores of a person, or undefined if the picture was not uploaded before. */
  function read({ person_name, job, gender, image }: Data) {
    const face = String(image).split("/").at(-1)!;
    if (!pictures.has(face)) return undefined;
    return { person_name, job, gender, face, updated_at: new Date().toLocaleString("sv") };
  }

  return {
    guests,
    pictures,
    commandsAt: (address: string): Part["commands"] => ({
      request_get_or_create_group: ({ user_id }) =>
        user_id === state.accid ? yes({ default_group_id: group() }) : no("No such user"),
      request_get_face_list: inGroup(({ page_index, page_size }) => {
        const page = guests.slice((page_index - 1) * page_size, page_index * page_size);
        return yes(page.map(({ face, ...guest }) => ({ ...guest, face_image: `${address}/faces/${face}` })));
      }),
      request_upload_image({ image }) {
        const [, type, base64] = /^data:image\/(jpeg|png);base64,(.+)$/.exec(image) ?? [];
        if (!base64) return no("Not a picture");
        const name = `${randomUUID()}.${type}`;
        pictures.set(name, { type: `image/${type}`, read: () => Buffer.from(base64, "base64") });
        return { success: true, result: { url: `${address}/faces/${name}` } };
      },
      request_add_person: inGroup(({ person_id = ++latestId, ...person }) => {
        const guest = read(person);
        if (!guest) return no("No such picture");
        if (placeOf(person_id) >= 0) return no("This person is known already");
        guests.unshift({ person_id, ...guest });
        return yes();
      }),
      /** Everything but the picture can be changed. */
      request_update_person: inGroup(({ person_id, ...person }) => {
        const guest = guests[placeOf(person_id)];
        const update = read(person);
        if (!guest || update?.face !== guest.face) return no("No such person");
        Object.assign(guest, update);
        return yes();
      }),
      request_delete_person: inGroup(({ person_id }) => {
        const place = placeOf(person_id);
        if (place < 0) return no("No such person");
        guests.splice(place, 1);
        return yes();
      }),
    }),
  };
}
