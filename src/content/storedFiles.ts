import { isRecord, webAddress } from "@/core/fromOutside";
import { fetchReply, isSuccessStatus } from "@/core/http/fetchReply";
import { RequestError } from "@/core/http/request";
import { i18n } from "@/texts";

/** The files of a work on the content server, by file name. Each value is an address, or an object that contains it. */
export type StoredFiles = Record<string, unknown>;

/** The fields that may contain the address, in order of preference. */
const ADDRESS_FIELDS = [
  "url",
  "signed_url",
  "signedUrl",
  "download_url",
  "downloadUrl",
  "presigned_url",
  "file_url",
  "href",
  "link",
  "uri",
  "value",
];

/** The address of a stored file. It expires after a time that only the server knows. */
export function addressOf(files: unknown, name: string) {
  const entry = isRecord(files) && Object.hasOwn(files, name) ? files[name] : undefined;
  if (!isRecord(entry)) return webAddress(entry);
  return ADDRESS_FIELDS.map((field) => webAddress(entry[field])).find(Boolean);
}

/** The address without its query. The query may give access to the file, so it must not appear in the log. */
export const withoutQuery = (address: string) => address.replace(/[?#].*/s, "");

const TIMEOUT_MS = 30_000;

/** The text of a stored file. Fails for an error page or an empty file, which must never be taken for a motion. */
export async function fetchStoredText(address: string, signal?: AbortSignal) {
  const url = webAddress(address);
  if (!url) throw new Error("Not a web address");
  const reply = await fetchReply(url, { signal, timeout: TIMEOUT_MS, isText: true });
  if (!reply) throw new RequestError(i18n.t("common.request.networkError"));
  const { status, body } = reply;
  if (!isSuccessStatus(status)) throw new RequestError(i18n.t("common.request.failedWithStatus", { status }), status);
  if (typeof body !== "string" || !body.trim()) throw new RequestError(i18n.t("common.request.failed"), status);
  return body;
}
