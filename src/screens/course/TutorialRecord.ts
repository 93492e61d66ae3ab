import { isRecord } from "@/core/fromOutside";

/** A tutorial as the content server describes it. Any field may be missing; those left unknown are read with care. */
export type TutorialRecord = {
  /** Tells it from the others of its robot type. */
  tutorial_name?: string;
  display_name?: string;
  robot_type?: string;
  cover_url?: string;
  updated_at?: string;
  description?: string;
  tags: string[];
  article_content?: string;
  video_url?: string;
  /** Of the video, in seconds. */
  duration: unknown;
  has_video: boolean;
  has_article: boolean;
  content_type: string;
  /** By name: an address, or an object that holds it. */
  files: unknown;
  /** The same, of the pictures. */
  image_urls: Record<string, unknown>;
};

const text = (value: unknown) => (typeof value === "string" ? value : undefined);
/** Names and words may also come as numbers. An object would blank the page. */
export const words = (value: unknown) => (typeof value === "number" ? String(value) : text(value));

export function readTutorial(record: unknown): TutorialRecord | undefined {
  if (!isRecord(record)) return undefined;
  const { tags, duration, files, image_urls } = record;
  return {
    tutorial_name: words(record.tutorial_name),
    display_name: words(record.display_name),
    robot_type: words(record.robot_type),
    cover_url: text(record.cover_url),
    updated_at: text(record.updated_at),
    description: words(record.description),
    tags: Array.isArray(tags) ? tags.map(words).filter((tag) => tag !== undefined) : [],
    article_content: text(record.article_content),
    video_url: text(record.video_url),
    duration,
    has_video: record.has_video === true,
    has_article: record.has_article === true,
    content_type: words(record.content_type) ?? "",
    files,
    image_urls: isRecord(image_urls) ? image_urls : {},
  };
}

/** Unchanged, but never blank unless both names are. */
export const getTutorialDisplayTitle = ({ display_name, tutorial_name }: TutorialRecord) =>
  [display_name, tutorial_name].find((name) => name?.trim()) ?? "";
