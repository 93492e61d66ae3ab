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
  /** Of the whole file, when it was known. */
  sourceDurationSec?: number;
};

/** How a stored work is built: what the robot performs, what shows it, and the music to it. */
export type SourceMaterial = { version: 1; actionNames: string[]; video: VideoEntry[]; audio: AudioEntry[] };

/** Nothing unless the text is such a description. Its entries are taken as they come: check what you read of them. */
export function parseSourceMaterialJson(text: string): SourceMaterial | undefined {
  const material = parse(text);
  if (material?.version !== 1) return undefined;
  const { actionNames, video, audio } = material;
  if (!Array.isArray(actionNames) || !Array.isArray(video) || !Array.isArray(audio)) return undefined;
  // Older works kept the names here; their segments cannot be told apart.
  const isOld = video.some((entry) => typeof entry !== "object" || entry === null || "actionNames" in entry);
  return isOld ? undefined : (material as SourceMaterial);
}

/** One list of a description whose other lists may be missing. */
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
