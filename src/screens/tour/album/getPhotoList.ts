import { request } from "@/core/http/request";

export type PhotoEntry = { signedURL?: unknown };

/**
 * The photos that the robot `device` took on its tours. The cloud sends the list as JSON within a text. A list that
 * cannot be read counts as empty.
 */
export async function getPhotoList(device: string, signal?: AbortSignal): Promise<PhotoEntry[]> {
  const { files } = await request.get<{ files?: unknown }>("/api/common/listall", { params: { device }, signal });
  try {
    const entries: unknown = JSON.parse(String(files));
    return Array.isArray(entries) ? entries : [];
  } catch {
    return [];
  }
}

/** For a limited time, anybody can open the photo with this address, so it must not be logged. */
export const photoAddressOf = (entry: PhotoEntry | null) =>
  typeof entry?.signedURL === "string" ? entry.signedURL : "";
