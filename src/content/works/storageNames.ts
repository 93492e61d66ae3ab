/** A safe name for a stored file, without its extension. */
export function sanitizeHubFileBase(base: string) {
  const safe = base
    .trim()
    .replace(/[<>:"/\\|?*\u0000-\u001F]/g, "-")
    .replace(/\s+/g, " ")
    .replace(/^[-.\s]+|[-.\s]+$/g, "");
  return safe || "clip";
}

/** Creates a file name that is not in `used` yet, and adds it there. */
export function allocateUniqueStorageFileName(base: string, extension: string, used: Set<string>) {
  const ending = extension.startsWith(".") ? extension : `.${extension}`;
  const stem = sanitizeHubFileBase(base);
  let name = stem + ending;
  for (let n = 2; used.has(name); n++) name = `${stem}__${n}${ending}`;
  used.add(name);
  return name;
}

type Labelled = { title: string; motionNameCn?: string };

export function getActionVideoDisplayLabel({ title, motionNameCn }: Labelled) {
  return (motionNameCn ?? title.replace(/\.(mp4|npy|wav)$/i, "")).trim() || "video";
}

export const getAudioTrackDisplayLabel = (name: string) =>
  name.replace(/\.(mp3|wav|aac|m4a|flac)$/i, "").trim() || name.trim();
