import { isRecord, recordsOf } from "@/core/fromOutside";
import { type CallOptions, request, RequestError } from "@/core/http/request";
import { i18n } from "@/texts";

import { fetchStoredText } from "../storedFiles";
import { fileSegment } from "./fileSegment";

const root = "/base-prefix-copy-party/imptdata";
/** The file into which the robot records a taught motion, and from which it plays one. */
export const TEACH_TEMP_FILE = "temp_teach.csv";

const headersFor = (type: string) => ({ "Content-Type": type, Replace: "1" });
const csv = headersFor("text/csv");
const action = headersFor("application/octet-stream");

/**
 * The files of the connected robot. To copy a file, the app downloads it before it changes anything on the robot. After
 * an abort, nothing more is changed.
 */
export const robotFiles = {
  async getManualTeachContent(fileName: string, options?: CallOptions) {
    const path = `${root}/teaching_playback/${fileSegment(fileName)}`;
    const text = await request.get<string>(path, { ...options, isText: true });
    // Without this check, an export could replace a stored trajectory with an empty one.
    if (typeof text !== "string" || !text.trim()) throw new RequestError(i18n.t("common.request.failed"));
    return text;
  },

  getTeachTaskList: (options?: CallOptions) => request.get(`${root}/teaching_playback/?ls`, options),

  async deleteManualTeachTemp(fileName: string, options?: CallOptions) {
    return request.post(`${root}/teaching_playback/${fileSegment(fileName)}?delete`, undefined, options);
  },

  /** Copies a taught motion to the file that `request_playback_trajectory` plays. */
  async uploadManualTeachTemp(address: string, options?: CallOptions) {
    const text = await fetchStoredText(address, options?.signal);
    const listing = await robotFiles.getTeachTaskList(options);
    const isThere = recordsOf(isRecord(listing) && listing.files).some(({ href }) => href === TEACH_TEMP_FILE);
    if (isThere) await robotFiles.deleteManualTeachTemp(TEACH_TEMP_FILE, options);
    return request.put(`${root}/teaching_playback/${TEACH_TEMP_FILE}`, text, { headers: csv, ...options });
  },

  /** Copies a taught motion under its own name, for smart tasks. */
  async uploadTeachingPlaybackCsv(fileName: string, address: string, options?: CallOptions) {
    const path = `${root}/teaching_playback/${fileSegment(fileName)}?replace`;
    return request.put(path, await fetchStoredText(address, options?.signal), { headers: csv, ...options });
  },

  /** Copies a motion to the only place from which `request_enter_videomimic` can perform one. */
  async copyActionTxtToImitate(address: string, options?: CallOptions) {
    const text = await fetchStoredText(address, options?.signal);
    await request.post(`${root}/video_mimic_sequence?delete`, undefined, options);
    return request.put(`${root}/video_mimic_sequence/action.txt`, text, { headers: action, ...options });
  },

  /** Copies a motion into the robot's own library, where `request_action_sync` finds it by its name. */
  async copyActionTxtToLocalDanceLibrary(name: string, address: string, options?: CallOptions) {
    const path = `${root}/video_mimic_list/${fileSegment(name)}/action.txt?replace`;
    return request.put(path, await fetchStoredText(address, options?.signal), { headers: action, ...options });
  },
  async deleteLocalDanceLibrary(name: string, options?: CallOptions) {
    return request.post(`${root}/video_mimic_list/${fileSegment(name)}?delete`, undefined, options);
  },
};
