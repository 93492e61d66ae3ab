import { isRecord } from "@/core/fromOutside";

export const SOURCE_MATERIAL_FILE = "source_material.txt";

/** One segment of the action track. `file` is the name under which the work keeps the video. */
type VideoEntry = { file: string; displayLabel: string; timelineDurationSec: number };
/** One clip of the audio track, in seconds. */
export type AudioEntry = {
  file: string;
  displayLabel: string;
  timelineDurationSec: number;
  clipStartSec: number;
  clipEndSec: number;
  /** The length of the whole file, if it was known. */
  sourceDurationSec?: number;
};

/** How a stored work is built: the actions that the robot performs, the videos that show them, and the music. */
export type SourceMaterial = { version: 1; actionNames: string[]; video: VideoEntry[]; audio: AudioEntry[] };

/**
 * Undefined if the text is not a valid description. The entries of the lists are not checked: check every field that
 * you read.
 */
export function parseSourceMaterialJson(text: string): SourceMaterial | undefined {
  const material = parse(text);
  if (material?.version !== 1) return undefined;
  const { actionNames, video, audio } = material;
  if (!Array.isArray(actionNames) || !Array.isArray(video) || !Array.isArray(audio)) return undefined;
  // In older works, the video entries have action names of their own. This format is not supported.
  const isOld = video.some((entry) => typeof entry !== "object" || entry === null || "actionNames" in entry);
  return isOld ? undefined : (material as SourceMaterial);
}

/** The entries of one list. Unlike `parseSourceMaterialJson`, this accepts a description without the other lists. */
export function readMaterialList(text: string, list: "video" | "audio"): Record<string, unknown>[] {
  const material = parse(text);
  const entries = material?.version === 1 ? material[list] : undefined;
  return Array.isArray(entries) ? entries.filter(isRecord) : [];
}

export const serializeSourceMaterial = (material: SourceMaterial) => `${JSON.stringify(material)}\n`;

function parse(text: string) {
  try {
    const value: unknown = JSON.parse(text);
    return isRecord(value) ? value : undefined;
  } catch {
    return undefined;
  }
}
