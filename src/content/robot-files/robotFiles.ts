import { isRecord, recordsOf } from "@/core/fromOutside";
import { type Quiet, request, RequestError, type RequestOptions } from "@/core/http/request";
import { i18n } from "@/texts";

import { fetchStoredText } from "../storedFiles";
import { fileSegment } from "./fileSegment";

const root = "/base-prefix-copy-party/imptdata";
/** The recording that the robot makes, and the one that it plays. */
export const TEACH_TEMP_FILE = "temp_teach.csv";

const headersFor = (type: string) => ({ "Content-Type": type, Replace: "1" });
const csv = headersFor("text/csv");
const action = headersFor("application/octet-stream");

/**
 * The connected robot's files. What is copied is fetched first, and only then anything on the robot changed; once
 * aborted, nothing more is.
 */
export const robotFiles = {
  async getManualTeachContent(fileName: string, options?: Quiet) {
    const path = `${root}/teaching_playback/${fileSegment(fileName)}`;
    const text = await request.get<string>(path, { ...options, isText: true });
    // Exported, it would replace a trajectory by nothing.
    if (typeof text !== "string" || !text.trim()) throw new RequestError(i18n.t("common.request.failed"));
    return text;
  },

  getTeachTaskList: (options?: Quiet) => request.get(`${root}/teaching_playback/?ls`, options),

  /** As the recording that `request_playback_trajectory` plays. */
  async uploadManualTeachTemp(address: string, options?: Quiet) {
    const text = await fetchStoredText(address, options?.signal);
    const path = `${root}/teaching_playback/${TEACH_TEMP_FILE}`;
    const listing = await robotFiles.getTeachTaskList(options);
    const isThere = recordsOf(isRecord(listing) && listing.files).some(({ href }) => href === TEACH_TEMP_FILE);
    if (isThere) await request.post(`${path}?delete`, undefined, options);
    return request.put(path, text, { headers: csv, ...options });
  },

  /** Under a name of its own, for smart tasks. */
  async uploadTeachingPlaybackCsv(fileName: string, address: string, options?: Quiet) {
    const path = `${root}/teaching_playback/${fileSegment(fileName)}?replace`;
    return request.put(path, await fetchStoredText(address, options?.signal), { headers: csv, ...options });
  },

  /** As the one motion that `request_enter_videomimic` performs. */
  async copyActionTxtToImitate(address: string, options?: Quiet) {
    const text = await fetchStoredText(address, options?.signal);
    await request.post(`${root}/video_mimic_sequence?delete`, undefined, options);
    return request.put(`${root}/video_mimic_sequence/action.txt`, text, { headers: action, ...options });
  },

  /** Into the robot's own library, where `request_action_sync` finds it by its name. */
  async copyActionTxtToLocalDanceLibrary(name: string, address: string, options?: Quiet) {
    const path = `${root}/video_mimic_list/${fileSegment(name)}/action.txt?replace`;
    return request.put(path, await fetchStoredText(address, options?.signal), { headers: action, ...options });
  },

  async deleteLocalDanceLibrary(name: string, options?: Pick<RequestOptions, "silent">) {
    return request.post(`${root}/video_mimic_list/${fileSegment(name)}?delete`, undefined, options);
  },
};
