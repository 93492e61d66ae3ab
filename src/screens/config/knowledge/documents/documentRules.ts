import { formatDateTime } from "@/core/dates";
import { getDeviceTimeZone } from "@/core/timeZone";

import type { KnowledgeFile } from "../knowledgeApi";

export type KnowledgeDocumentStatus = "parsing" | "failed" | "active" | "available";

const mimeTypes: Record<string, string> = {
  pdf: "application/pdf",
  docx: "application/vnd.openxmlformats-officedocument.wordprocessingml.document",
  txt: "text/plain",
};

/** Returns the whole name if it has no extension. */
export const getDocumentExtension = (name: string) => name.slice(name.lastIndexOf(".") + 1).toLowerCase();
/** The format as it is shown to the user, such as "PDF". */
export const getFileFormat = (name: string) =>
  (name.includes(".") && name.slice(name.lastIndexOf(".") + 1).toUpperCase()) || "--";
export const isAllowedExtension = (extension: string) => Object.hasOwn(mimeTypes, extension);

export const withExtension = (name: string, extension: string) =>
  name.toLowerCase().endsWith(`.${extension}`) ? name : `${name}.${extension}`;

/** The type that the file picker reports becomes part of a header, so it is used only if it is a plain MIME type. */
export const mimeTypeOf = (extension: string, told = "") =>
  /^[\w.+-]+\/[\w.+-]+$/.test(told) ? told : mimeTypes[extension]!;

export function resolveDocumentStatus(status: string, isEnabled: boolean): KnowledgeDocumentStatus {
  const state = status.toUpperCase();
  if (["UNSTART", "RUNNING", "PARSING"].includes(state)) return "parsing";
  if (["FAIL", "FAILED", "CANCEL"].includes(state)) return "failed";
  return isEnabled ? "active" : "available";
}

const WITHOUT_ZONE = /^(\d{4}-\d{2}-\d{2})[T ](\d{2}:\d{2}(?::\d{2})?)(?:\.\d+)?$/;

/**
 * Returns a time such as "2026-05-09 07:03", in the time zone of the device. If the service names no time zone, its
 * time is in UTC.
 */
export function formatUploadTime(time: KnowledgeFile["uploadedAt"]) {
  if (!time) return "--";
  const [, day, clock] = WITHOUT_ZONE.exec(String(time).trim()) ?? [];
  const at = new Date(day ? `${day}T${clock}Z` : time).getTime();
  return Number.isNaN(at) ? String(time) : formatDateTime(at, { timeZone: getDeviceTimeZone() }).slice(0, 16);
}

/** Shortens a name for the narrow chips of the groups. */
export function truncateGroupName(name: string) {
  const signs = [...name];
  return signs.length > 6 ? `${signs.slice(0, 6).join("")}…` : name;
}
