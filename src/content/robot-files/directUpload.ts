import { fetchReply, isSuccessStatus } from "@/core/http/fetchReply";
import { files } from "@/platform/files";

import { fileSegment } from "./fileSegment";

/** The file server of the robot with this WebSocket address. */
function serverAt(wsUrl: string) {
  const { protocol, hostname } = new URL(wsUrl);
  return `${protocol === "wss:" ? "https:" : "http:"}//${hostname}:3923/imptdata`;
}

const headers = { "Content-Type": "application/octet-stream", Replace: "1" };
const TIMEOUT_MS = 120_000;

/** Thrown if the file server of a robot has not accepted a file. */
export class UploadError extends Error {
  name = "UploadError";
}

/** The error message starts with `failure`. */
async function put(address: string, body: BodyInit, failure: string, signal?: AbortSignal) {
  const reply = await fetchReply(address, { method: "PUT", headers, body, signal, timeout: TIMEOUT_MS });
  const status = reply?.status ?? 0;
  if (!isSuccessStatus(status)) throw new UploadError(`${failure}: ${status || "no answer"}`);
  return status;
}

/** Copies a local sound file into the folder where `request_action_sync` finds its music. */
export async function uploadToCpyparty({ fileUri, targetFileName, wsUrl, signal }: SoundUpload) {
  const address = `${serverAt(wsUrl)}/speech_playback/${fileSegment(targetFileName)}?replace`;
  const bytes = await files.readBytes(fileUri);
  if (bytes.length === 0) throw new UploadError("cpyparty upload failed: nothing to play");
  const status = await put(address, bytes, "cpyparty upload failed", signal);
  console.log("[choreograph] cpyparty upload response:", targetFileName, status);
  return targetFileName;
}
type SoundUpload = { fileUri: string; targetFileName: string; wsUrl: string; signal?: AbortSignal };

/** Copies a motion into the library of any robot, not only of the connected one. */
export async function uploadVideoMimicActionTxt({ wsUrl, actionName, text, signal }: MotionUpload) {
  const address = `${serverAt(wsUrl)}/video_mimic_list/${fileSegment(actionName)}/action.txt?replace`;
  await put(address, text, "cpyparty action.txt upload failed", signal);
}
type MotionUpload = { wsUrl: string; actionName: string; text: string; signal?: AbortSignal };
