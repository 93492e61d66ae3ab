import { request } from "@/core/http/request";

export type PhotoEntry = { signedURL?: unknown };

/** What the robot `device` took on its tours. The cloud sends the list as a text; one that cannot be read is empty. */
export async function getPhotoList(device: string, signal?: AbortSignal): Promise<PhotoEntry[]> {
  const { files } = await request.get<{ files?: unknown }>("/api/common/listall", { params: { device }, signal });
  try {
    const entries: unknown = JSON.parse(String(files));
    return Array.isArray(entries) ? entries : [];
  } catch {
    return [];
  }
}

/** Holds for a while, and for whoever has it: it belongs in no log. */
export const addressOf = (entry: PhotoEntry | null) => (typeof entry?.signedURL === "string" ? entry.signedURL : "");
