import { isRecord } from "@/core/fromOutside";

/**
 * A tutorial as the content server describes it. Any field may be missing. Fields of type `unknown` are checked where
 * they are used.
 */
export type TutorialRecord = {
  /** Identifies the tutorial within its robot type. */
  tutorial_name?: string;
  display_name?: string;
  robot_type?: string;
  cover_url?: string;
  updated_at?: string;
  description?: string;
  tags: string[];
  article_content?: string;
  video_url?: string;
  /** The length of the video in seconds. */
  duration: unknown;
  has_video: boolean;
  has_article: boolean;
  content_type: string;
  /** The files by name. Each value is an address, or an object that contains one. */
  files: unknown;
  /** The pictures of the article, in the same form as `files`. */
  image_urls: Record<string, unknown>;
};

const text = (value: unknown) => (typeof value === "string" ? value : undefined);
/** The server may also send names and texts as numbers. Anything else is left out: an object would blank the page. */
export const textOrNumber = (value: unknown) => (typeof value === "number" ? String(value) : text(value));

export function readTutorial(record: unknown): TutorialRecord | undefined {
  if (!isRecord(record)) return undefined;
  const { tags, duration, files, image_urls } = record;
  return {
    tutorial_name: textOrNumber(record.tutorial_name),
    display_name: textOrNumber(record.display_name),
    robot_type: textOrNumber(record.robot_type),
    cover_url: text(record.cover_url),
    updated_at: text(record.updated_at),
    description: textOrNumber(record.description),
    tags: Array.isArray(tags) ? tags.map(textOrNumber).filter((tag) => tag !== undefined) : [],
    article_content: text(record.article_content),
    video_url: text(record.video_url),
    duration,
    has_video: record.has_video === true,
    has_article: record.has_article === true,
    content_type: textOrNumber(record.content_type) ?? "",
    files,
    image_urls: isRecord(image_urls) ? image_urls : {},
  };
}

/** The display name, unless it is blank, or else the name. Neither is trimmed. */
export const getTutorialDisplayTitle = ({ display_name, tutorial_name }: TutorialRecord) =>
  [display_name, tutorial_name].find((name) => name?.trim()) ?? "";
