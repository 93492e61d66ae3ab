import { isRecord } from "@/core/fromOutside";

import type { TutorialRecord } from "./TutorialRecord";

/** An address may have any scheme, since only the player uses it. Plain texts in `files` must be web addresses. */
export function pickVideoUrl({ video_url, files }: TutorialRecord) {
  if (video_url) return video_url;
  const addresses = Object.values(files && typeof files === "object" ? files : {}).map((file: unknown) => {
    if (typeof file === "string") return /^https?:\/\//.test(file) ? file : undefined;
    return isRecord(file) && typeof file.url === "string" ? file.url : undefined;
  });
  return addresses.find((address) => address);
}

export const isVideo = (tutorial: TutorialRecord) => tutorial.has_video || tutorial.content_type === "video";

/** A video on the whole screen, or else an article next to its pictures, or else a plain page. */
export function layoutOf(tutorial: TutorialRecord) {
  const video = isVideo(tutorial) ? pickVideoUrl(tutorial) : undefined;
  if (tutorial.has_article && !video) return { kind: "article" } as const;
  return video ? ({ kind: "video", address: video } as const) : ({ kind: "plain" } as const);
}
