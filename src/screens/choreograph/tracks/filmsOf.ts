import { v4 as newId } from "uuid";

import { formatDuration } from "@/content/works/durations";
import { probeVideoDurationSeconds } from "@/content/works/measureVideo";
import type { SourceMaterial } from "@/content/works/sourceMaterial";
import { buildVideoSegmentDraftsFromSourceMaterial, type MergedItem } from "@/content/works/storedWork";

type Stored = { stored: MergedItem; material: SourceMaterial; robotType: string; work: string };

/** The separate films of a stored work, with the lengths of their files. Fails if one is missing. */
export async function filmsOf({ stored, material, robotType, work }: Stored, { signal }: { signal: AbortSignal }) {
  const films = buildVideoSegmentDraftsFromSourceMaterial(stored, material);
  const lengths = await Promise.all(films.map(({ videoUri }) => probeVideoDurationSeconds(videoUri, signal)));
  return films.map((film, i) => ({
    ...film,
    id: newId(),
    duration: formatDuration(lengths[i]) || film.duration,
    origin: { robotType, work, file: String(material.video[i]!.file) },
  }));
}
