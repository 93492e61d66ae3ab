import { formatDateTime } from "@/core/dates";
import { getDeviceTimeZone } from "@/core/timeZone";

import type { KnowledgeFile } from "../knowledgeApi";

export type KnowledgeDocumentStatus = "parsing" | "failed" | "active" | "available";

const mimeTypes: Record<string, string> = {
  pdf: "application/pdf",
  docx: "application/vnd.openxmlformats-officedocument.wordprocessingml.document",
  txt: "text/plain",
};

/** Of a name without one, the whole name. */
export const getDocumentExtension = (name: string) => name.slice(name.lastIndexOf(".") + 1).toLowerCase();
/** "PDF", for people. */
export const getFileFormat = (name: string) =>
  (name.includes(".") && name.slice(name.lastIndexOf(".") + 1).toUpperCase()) || "--";
export const isAllowedExtension = (extension: string) => Object.hasOwn(mimeTypes, extension);

export const withExtension = (name: string, extension: string) =>
  name.toLowerCase().endsWith(`.${extension}`) ? name : `${name}.${extension}`;

/** What a picker says of a file goes into the head of a form only if it is a plain type. */
export const mimeTypeOf = (extension: string, told = "") =>
  /^[\w.+-]+\/[\w.+-]+$/.test(told) ? told : mimeTypes[extension]!;

export function resolveDocumentStatus(status: string, isEnabled: boolean): KnowledgeDocumentStatus {
  const state = status.toUpperCase();
  if (["UNSTART", "RUNNING", "PARSING"].includes(state)) return "parsing";
  if (["FAIL", "FAILED", "CANCEL"].includes(state)) return "failed";
  return isEnabled ? "active" : "available";
}

const WITHOUT_ZONE = /^(\d{4}-\d{2}-\d{2})[T ](\d{2}:\d{2}(?::\d{2})?)(?:\.\d+)?$/;

/** "2026-05-09 07:03" where the device is. The service means UTC when it names no zone. */
export function formatUploadTime(time: KnowledgeFile["uploadedAt"]) {
  if (!time) return "--";
  const [, day, clock] = WITHOUT_ZONE.exec(String(time).trim()) ?? [];
  const at = new Date(day ? `${day}T${clock}Z` : time).getTime();
  return Number.isNaN(at) ? String(time) : formatDateTime(at, { timeZone: getDeviceTimeZone() }).slice(0, 16);
}

/** For the narrow chips of the groups. */
export function truncateGroupName(name: string) {
  const signs = [...name];
  return signs.length > 6 ? `${signs.slice(0, 6).join("")}…` : name;
}
