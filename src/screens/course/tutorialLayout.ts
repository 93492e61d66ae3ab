import { isRecord, plainText, webAddress } from "@/core/fromOutside";

import type { TutorialRecord } from "./TutorialRecord";

/**
 * The address of the tutorial's video. It may have any scheme, since only the player uses it. A plain text in `files`
 * may be anything, so it only counts if it is a web address.
 */
export function pickVideoUrl({ video_url, files }: TutorialRecord) {
  if (video_url) return video_url;
  return Object.values(files && typeof files === "object" ? files : {})
    .map((file: unknown) => (isRecord(file) ? plainText(file.url) : webAddress(file)))
    .find(Boolean);
}

export const isVideo = (tutorial: TutorialRecord) => tutorial.has_video || tutorial.content_type === "video";

/** A video on the whole screen, or else an article next to its pictures, or else a plain page. */
export function layoutOf(tutorial: TutorialRecord) {
  const video = isVideo(tutorial) ? pickVideoUrl(tutorial) : undefined;
  if (tutorial.has_article && !video) return { kind: "article" } as const;
  return video ? ({ kind: "video", address: video } as const) : ({ kind: "plain" } as const);
}
