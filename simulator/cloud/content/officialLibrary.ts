import { type OfficialWork, officialWorksOf } from "../../officialWorks";
import type { Call } from "../../service";
import type { Records } from "../accountRecords";
import { inLanguageOf, withRefusals } from "../refusal";
import { mediaFile } from "./media";
import type { Storage } from "./storage";

/** The manufacturer's dances and actions, as the cloud describes them. */
export function createOfficialLibrary({ requireLogin }: Records, storage: Storage) {
  function describe(call: Call, { title: [en, zh], seconds, video, risk }: OfficialWork) {
    const addressOf = (folder: string, name: string) => storage.addressOf(call, name, mediaFile(`${folder}/${name}`));
    return {
      display_name: zh,
      display_name_i18n: { en, zh },
      has_video: !!video,
      video_url: video ? addressOf("videos", `${video}.mp4`) : "",
      duration: seconds,
      has_thumbnail: !!video,
      thumbnail_url: video ? addressOf("posters", `${video}.webp`) : "",
      difficulty: risk ? "hard" : "",
      tags: risk?.tags.map((words) => inLanguageOf(call, words)) ?? [],
      safety_distance: risk?.metres,
    };
  }
  const list = (kind: "dances" | "motions", nameField: string) => (call: Call) => {
    requireLogin(call);
    const works = officialWorksOf(call.query.get("robot_type") ?? "")[kind].filter(({ onlyAt }) => onlyAt !== "robot");
    return { body: { data: { items: works.map((work) => ({ [nameField]: work.name, ...describe(call, work) })) } } };
  };
  return {
    service: withRefusals({
      "GET /content/api/v1/mimic-dance/list-default": list("dances", "dance_name"),
      "GET /content/api/v1/motion/list-default": list("motions", "motion_name"),
    }),
  };
}
