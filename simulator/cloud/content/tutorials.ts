import type { Call, Service } from "../../service";
import { mediaFile } from "./media";
import type { Storage } from "./storage";
import { testTutorials } from "./testTutorials";

/** A text in English and in Chinese. */
type Words = readonly [string, string];
export type Tutorial = {
  name: string;
  category: "first_use" | "app_usage" | "accessory" | "maintenance";
  title: Words;
  /** The day of the latest change, such as 2026-12-22. */
  day: string;
  about?: Words;
  tags?: Words[];
  version?: string;
  /** A picture in `media/tutorials/`. */
  cover?: string;
  /** A video in `media/videos/`, and its length. */
  video?: string;
  seconds?: number;
  /** Whether the app shows the article next to its pictures, instead of on a plain page. */
  hasArticle?: boolean;
  /** A name in brackets stands for a picture. */
  article?: Words;
  pictures?: string[];
};

/** The manufacturer's tutorials for each product line, in both languages. */
export function createTutorials(storage: Storage) {
  const tutorialsFor = ({ query }: Call) =>
    testTutorials[query.get("robot_type")?.startsWith("HU_W") ? "pemko" : "zefra"];

  function describe(call: Call, tutorial: Tutorial) {
    const { name, title, day, about, tags = [], cover, video, seconds, hasArticle } = tutorial;
    const language = call.query.get("lang") === "en" ? 0 : 1;
    const addressOf = (path: string) => {
      if (call.query.get("with_urls") !== "true") return "";
      return storage.addressOf(call, path.split("/").at(-1)!, mediaFile(path));
    };
    const record = {
      tutorial_name: name,
      display_name: title[language],
      robot_type: call.query.get("robot_type"),
      updated_at: `${day}T08:00:00Z`,
      description: about?.[language] ?? "",
      tags: tags.map((tag) => tag[language]),
      cover_url: cover ? addressOf(`tutorials/${cover}.webp`) : "",
      duration: seconds,
      has_video: !!video,
      has_article: !!hasArticle,
      content_type: video ? "video" : tutorial.article ? "article" : "",
      video_url: video ? addressOf(`videos/${video}.mp4`) : "",
    };
    const pictures = (tutorial.pictures ?? []).map((picture) => [
      `guide/${picture}.webp`,
      { url: addressOf(`tutorials/${picture}.webp`) },
    ]);
    return { record, article: tutorial.article?.[language], pictures };
  }

  const service: Service = {
    "GET /content/api/v1/tutorial/list": (call) => {
      const category = call.query.get("category") ?? "all";
      const found = tutorialsFor(call)
        .filter((tutorial) => category === "all" || tutorial.category === category)
        .sort((a, b) => b.day.localeCompare(a.day));
      const [page, size] = [Number(call.query.get("page") ?? 1), Number(call.query.get("page_size") ?? 20)];
      const items = found.slice((page - 1) * size, page * size).map((tutorial) => describe(call, tutorial).record);
      return { body: { data: { items, page, page_size: size, total: found.length } } };
    },
    "GET /content/api/v1/tutorial/info": (call) => {
      const tutorial = tutorialsFor(call).find(({ name }) => name === call.query.get("tutorial_name"));
      if (!tutorial) return { body: { data: { detail: null } } };
      const { record, article, pictures } = describe(call, tutorial);
      const detail = { ...record, article_content: article, image_urls: Object.fromEntries(pictures) };
      return { body: { data: { active_version: tutorial.version, detail } } };
    },
  };
  return { service };
}
