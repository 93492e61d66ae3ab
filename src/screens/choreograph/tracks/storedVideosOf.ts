import { v4 as newId } from "uuid";

import { formatDuration } from "@/content/works/durations";
import { probeVideoDurationSeconds } from "@/content/works/measureVideo";
import type { SourceMaterial } from "@/content/works/sourceMaterial";
import { buildVideoSegmentDraftsFromSourceMaterial, type MergedItem } from "@/content/works/storedWork";

type Stored = { stored: MergedItem; material: SourceMaterial; robotType: string; work: string };

/**
 * The separate videos of a stored work, with the lengths of their files. Fails if the work lacks one of these files.
 */
export async function storedVideosOf(
  { stored, material, robotType, work }: Stored,
  { signal }: { signal: AbortSignal },
) {
  const videos = buildVideoSegmentDraftsFromSourceMaterial(stored, material);
  const lengths = await Promise.all(videos.map(({ videoUri }) => probeVideoDurationSeconds(videoUri, signal)));
  return videos.map((video, i) => ({
    ...video,
    id: newId(),
    duration: formatDuration(lengths[i]) || video.duration,
    origin: { robotType, work, file: String(material.video[i]!.file) },
  }));
}
