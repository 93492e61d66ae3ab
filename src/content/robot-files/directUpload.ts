import { files } from "@/platform/files";

import { fileSegment } from "./fileSegment";

/** The file server of the robot that answers at a WebSocket address. */
function serverAt(wsUrl: string) {
  const { protocol, hostname } = new URL(wsUrl);
  return `${protocol === "wss:" ? "https:" : "http:"}//${hostname}:3923/imptdata`;
}

const headers = { "Content-Type": "application/octet-stream", Replace: "1" };
const PATIENCE = 120_000;

/** A robot that has gone does not refuse: it is silent. */
function put(address: string, body: BodyInit, signal?: AbortSignal) {
  const patience = AbortSignal.timeout(PATIENCE);
  return fetch(address, {
    method: "PUT",
    headers,
    body,
    signal: signal ? AbortSignal.any([signal, patience]) : patience,
  });
}

/** Puts a local sound file where `request_action_sync` finds its music. */
export async function uploadToCpyparty({ fileUri, targetFileName, wsUrl, signal }: SoundUpload) {
  const address = `${serverAt(wsUrl)}/speech_playback/${fileSegment(targetFileName)}?replace`;
  const bytes = await files.readBytes(fileUri);
  // The run tells this failure by its words.
  const fail = (reason: unknown) => {
    throw new Error(`cpyparty upload failed: ${reason}`);
  };
  const { ok, status } = await put(address, bytes, signal).catch(fail);
  console.log("[choreograph] cpyparty upload response:", targetFileName, status);
  if (!ok) fail(status);
  return targetFileName;
}
type SoundUpload = { fileUri: string; targetFileName: string; wsUrl: string; signal?: AbortSignal };

/** Puts a motion into the own library of any robot. */
export async function uploadVideoMimicActionTxt({ wsUrl, actionName, text, signal }: MotionUpload) {
  const address = `${serverAt(wsUrl)}/video_mimic_list/${fileSegment(actionName)}/action.txt?replace`;
  const { ok, status } = await put(address, text, signal);
  if (!ok) throw new Error(`cpyparty action.txt upload failed: ${status}`);
}
type MotionUpload = { wsUrl: string; actionName: string; text: string; signal?: AbortSignal };
