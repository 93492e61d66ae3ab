import { isRecord } from "@/core/fromOutside";
import { request } from "@/core/http/request";
import { i18n } from "@/texts";

import { readTutorial, words } from "./TutorialRecord";

const service = "/base-prefix-app-data-hub/api/v1/tutorial";

/** Tutorials come in two languages: whoever reads neither gets Chinese. */
export const resolveTutorialLanguage = (language = i18n.resolvedLanguage ?? i18n.language) =>
  language.toLowerCase().startsWith("en") ? "en" : "zh";

type Query = { robotType: string; lang?: string; withUrls?: boolean; signal?: AbortSignal };
type ListQuery = Query & { category: string; page?: number; pageSize?: number };

export async function fetchTutorialList(query: ListQuery) {
  const { robotType, category, lang, page = 1, pageSize = 200, withUrls = true, signal } = query;
  const params = {
    robot_type: robotType,
    page,
    page_size: pageSize,
    lang: resolveTutorialLanguage(lang),
    with_urls: withUrls || undefined,
    category,
  };
  const data = await getData("list", params, signal);
  const items = (Array.isArray(data.items) ? data.items : []).map(readTutorial).filter((item) => item !== undefined);
  const count = (name: string, otherwise: number) => (typeof data[name] === "number" ? data[name] : otherwise);
  return {
    items,
    page: count("page", page),
    page_size: count("page_size", pageSize),
    total: count("total", items.length),
  };
}

export async function fetchTutorialInfo(query: Query & { tutorialName: string }) {
  const { robotType, tutorialName, lang, withUrls = true, signal } = query;
  const params = {
    robot_type: robotType,
    tutorial_name: tutorialName,
    lang: resolveTutorialLanguage(lang),
    with_urls: withUrls || undefined,
  };
  const data = await getData("info", params, signal);
  return { active_version: words(data.active_version), detail: readTutorial(data.detail) ?? null };
}

type Params = Record<string, string | number | true | undefined>;
async function getData(endpoint: string, params: Params, signal?: AbortSignal) {
  const { data } = await request.get<{ data?: unknown }>(`${service}/${endpoint}`, { params, signal });
  return isRecord(data) ? data : {};
}
