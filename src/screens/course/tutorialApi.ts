import { isRecord } from "@/core/fromOutside";
import { request } from "@/core/http/request";

import { readTutorial, textOrNumber } from "./TutorialRecord";

/** Tutorials exist in English and Chinese. For all other languages, the Chinese ones are used. */
export const resolveTutorialLanguage = (language: string) => (language.toLowerCase().startsWith("en") ? "en" : "zh");

type Query = { robotType: string; lang: string; signal?: AbortSignal };

export async function fetchTutorialList({ robotType, category, lang, signal }: Query & { category: string }) {
  const params = { robot_type: robotType, page: 1, page_size: 200, lang, with_urls: "true", category };
  const { items } = await getData("list", params, signal);
  return (Array.isArray(items) ? items : []).map(readTutorial).filter((item) => item !== undefined);
}

export async function fetchTutorialInfo({ robotType, tutorialName, lang, signal }: Query & { tutorialName: string }) {
  const params = { robot_type: robotType, tutorial_name: tutorialName, lang, with_urls: "true" };
  const { active_version, detail } = await getData("info", params, signal);
  return { active_version: textOrNumber(active_version), detail: readTutorial(detail) };
}

async function getData(endpoint: string, params: Record<string, string | number>, signal?: AbortSignal) {
  const path = `/base-prefix-app-data-hub/api/v1/tutorial/${endpoint}`;
  const { data } = await request.get<{ data?: unknown }>(path, { params, signal });
  return isRecord(data) ? data : {};
}
